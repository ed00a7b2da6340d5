namespace Vexal.UI;

/// <summary>Shows the model of a treasure, mount, pet or suit, with a title.</summary>
public partial class ModelShowPerfab : Component
{
    Label m_Title;
    TipModelWidget m_Model;

    [PublicApi] public void SetModelShow(int id, ModelShowType showType, string title, int fightValue)
    {
        m_Title.Text = title;
        m_Model.Display(id, showType, fightValue);
    }
}
