// What a player looks like, and what stands over his head.
public abstract partial class GActorPlayerBase
{
    /// <summary>Item by place.</summary>
    protected readonly Dictionary<int, uint> m_EquipDict = [];
    bool m_Dressed = true;

    private protected virtual EquipModel.EquipAppearance Look => EquipModel.EquipAppearance.Of(m_EquipDict.Values);
    private protected virtual int JobNumber => ActorInfo.Job;
    private protected virtual int FigureLayer => LayerUtility.Player;

    /// <summary>He shows it from the next frame on.</summary>
    public void PutonEquip(uint itemID)
    {
        if (ItemConfig.Get((int)itemID) is not { } item) return;
        m_EquipDict[item.EquipPlace] = itemID;
        m_Dressed = false;
    }

    public void TakeoffEquip(int place) { if (m_EquipDict.Remove(place)) m_Dressed = false; }

    void Switch(uint itemID, int place)
    {
        if (itemID == 0) TakeoffEquip(place); else PutonEquip(itemID);
    }

    public void SwitchClothes(uint itemID, int index) => Switch(itemID, index);
    public void SwitchWeapon(uint itemID, int index) => Switch(itemID, index);
    public void SwitchSecondary(uint itemID, int index) => Switch(itemID, index);
    public void SwitchWing(uint itemID) => Switch(itemID, WingPlace);
    const int WingPlace = 13;

    /// <summary>Shows all that he wears, at once.</summary>
    public virtual void SwitchSuit()
    {
        if (Root is not { } root) return;
        Undress();
        var worn = Look;
        var outfit = new Outfit(Outfit.Seen(worn.fashionClothes, worn.clothes), Outfit.Seen(worn.fashionWeapon, worn.weapon),
            Outfit.Seen(worn.fashionSecondary, worn.secondary), (uint)worn.wings);
        var figure = PlayerFigure.Make(JobNumber, outfit, root, AnimatorControllerLoader.controllerSuffix);
        root.Owner.Layer = FigureLayer;
        figure?.SetLayer(FigureLayer, recursive: true);
        SetBody(figure);
        RequestShadow();
        m_Dressed = true;
        RequestName();
    }

    void Undress()
    {
        ReleaseShadow();
        Body?.DestroyNow();
        SetBody(null);
    }

    /// <summary>The shine of a whole set.</summary>
    public virtual void SyncSuitEffect(bool onOrOff) { }
    [StandIn("looks of players")] public void ReqLingGenEffect(int level, int id) { }

    private protected virtual Vexal.UI.HeadUpName.Pattern NameKind => Vexal.UI.HeadUpName.Pattern.Player;

    public override void RequestName()
    {
        ReleaseName();
        if (ShowOrHide)
            HangName(NameKind)?.SetPlayerInfo(new() { name = ActorInfo.PlayerName, alliance = ActorInfo.familyName, title = ActorInfo.titleID, realm = ActorInfo.realm });
    }

    public void SwitchTitle(uint titleID) => ActorInfo.titleID = titleID;
    public void SwitchRealm(int realm) => ActorInfo.realm = (uint)realm;
    public virtual void SwitchRedName(bool on) => m_HeadUpName.Live()?.SetRedName(on);
    public virtual void SwitchGrayName(bool on) => m_HeadUpName.Live()?.SetGrayName(on);
    public virtual void SwitchYellowName(bool on) => m_HeadUpName.Live()?.SetNameColor(on ? TextColType.LightYellow : TextColType.White);
    [StandIn("looks of players")] public void SetFairyLeagueHeadUp(bool on) { }
}
