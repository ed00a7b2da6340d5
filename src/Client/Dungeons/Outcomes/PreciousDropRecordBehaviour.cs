namespace Vexal.UI
{
    /// <summary>A row of the list of rare drops. The first ones are marked.</summary>
    public class PreciousDropRecordBehaviour : ScrollItem
    {
        const int MarkedRecords = 5;

        RichText m_RichText;
        TreeObject m_Pick;

        public FindPreciousModel.DropRecord record { get; private set; }

        public override void Display(object _data)
        {
            base.Display(_data);
            record = (FindPreciousModel.DropRecord)_data;
            m_RichText.Text = record.ToString();
            m_Pick.Active = record.index < MarkedRecords;
        }
    }
}
