namespace Vexal.UI;

/// <summary>Celebrates the hero's rise to another realm.</summary>
public class RealmRisenWin : CelebrationWin
{
    static int before, now;

    Picture m_Sign;
    Label? m_Name, m_Note;
    PropertyCompareBehaviour?[] m_Properties = [];

    public static void Show(int before, int now)
    {
        (RealmRisenWin.before, RealmRisenWin.now) = (before, now);
        WindowCenter.Instance.Open<RealmRisenWin>();
    }

    protected override void OnPreOpen()
    {
        m_Sign.SetSprite(RealmConfig.Get(now)?.Img ?? "");
        m_Name.Write(RealmConfig.Get(now)?.Name);
        m_Note.Write(Language.Get("Realm_Place", now, RealmModel.Instance.realmMaxLevel));
        var (old, gives) = (RealmPropertyCell.Of(before), RealmPropertyCell.Of(now));
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < gives.Count);
            if (i >= gives.Count) continue;
            var (property, value) = gives[i];
            m_Properties[i].OrNullIfDestroyed()?.Display(property, old.Find(one => one.Property == property).Value, value);
        }
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.FindBelow<ModelView>(true) is { } stage)
            UI3DModelExhibition.InstanceClone1.ShowPlayer(stage, PlayerDatas.Instance.baseData.Job, isDialogue: false);
    }

    protected override void OnPreClose() => UI3DModelExhibition.InstanceClone1.StopShow();

    protected override void OnAfterClose()
    {
        int gain = GetFightPower(now) - GetFightPower(before);
        if (gain > 0) PlayerMainDate.Instance.CustomPowerUp(gain);
    }

    static int GetFightPower(int realm) => UIHelper.GetFightPower(RealmPropertyCell.Of(realm)
        .ToDictionary(static one => one.Property, static one => one.Value));
}
