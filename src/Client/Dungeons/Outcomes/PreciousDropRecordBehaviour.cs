public partial class FindPreciousModel
{
    /// <summary>Somebody got something rare from a great beast.</summary>
    public struct DropRecord
    {
        public int index, mapId, lineId, bossId, itemId, playerId, rarility, serverGroupId, playerLevel;
        public DateTime time;
        public string playerName, userdata;

        /// <summary>The text says what can be pressed in it.</summary>
        public override readonly string ToString() =>
            Language.Get("FightTreasure_DropRecord", time.ToString("yyyy-MM-dd HH:mm:ss"), UIHelper.GivenName(playerName), playerId, mapId, bossId,
            itemId, userdata, serverGroupId, playerLevel, lineId);
    }
}

namespace Vexal.UI
{
    /// <summary>A line of the list of rare finds; the newest are marked.</summary>
    public class PreciousDropRecordBehaviour : ScrollItem
    {
        const int Newest = 5;

        RichText m_RichText;
        TreeObject m_Pick;

        public FindPreciousModel.DropRecord record { get; private set; }

        public override void Display(object _data)
        {
            base.Display(_data);
            record = (FindPreciousModel.DropRecord)_data;
            m_RichText.Text = record.ToString();
            m_Pick.Active = record.index < Newest;
        }
    }
}
