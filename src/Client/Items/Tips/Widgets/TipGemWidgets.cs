using Vexal.UI;
using static ItemTipUtility;

/// <summary>Shows the gem sockets of a piece and their gems.</summary>
public class TipGemInfoWidget : Component
{
    GemBehaviour?[] m_GemBehaviours = [];

    public void Display(Dictionary<int, bool> activeStates, Dictionary<int, int>? gems)
    {
        for (int hole = 0; hole < m_GemBehaviours.Length; hole++)
            m_GemBehaviours[hole].IfAlive()?.Display(activeStates.GetValueOrDefault(hole), gems?.GetValueOrDefault(hole) ?? 0);
    }

    /// <summary>One gem socket.</summary>
    public class GemBehaviour : Component
    {
        Picture? gemIcon, locked;
        Label? gemName, propertyBehaviour;
        UIRect? unLockContainer;

        internal void Display(bool isOpen, int gemId)
        {
            var gem = isOpen ? ItemConfig.Get(gemId) : null;
            locked.SetActive(!isOpen);
            unLockContainer.SetActive(!isOpen);
            gemIcon.SetActive(gem is not null);
            propertyBehaviour.SetActive(gem is not null);
            gemName.Write(gem?.ItemName ?? Language.Get(isOpen ? "KnapS117" : "Petwin6"));
            if (gem is null) return;
            gemIcon.SetSprite("GemTypeMini_" + gem.EffectValueA1);
            Int2[] attributes = [new(gem.Effect2, gem.EffectValueA2), new(gem.Effect3, gem.EffectValueA3), new(gem.Effect4, gem.EffectValueA4),
                new(gem.Effect5, gem.EffectValueA5)];
            propertyBehaviour.Write(attributes.Where(static one => one.x > 0).Select(TipText.Describe));
        }
    }
}

/// <summary>One gem socket whose widgets are found by their names in the layout.</summary>
[PublicApi] public class GemElementObj : Component
{
    const int VipHole = 3;

    ItemTipsModel? tipsModel;
    ItemTipsModel Tips => tipsModel ??= ItemTipsModel.Instance;
    readonly Dictionary<string, Component?> parts = [];

    public int index { get; private set; }
    public int equipPlace { get; private set; }
    public bool isLock { get; private set; } = true;
    public ItemConfig? itemConfig { get; private set; }

    T? FindPart<T>(string path) where T : Component =>
        (parts.TryGetValue(path, out var known) ? known : parts[path] = Owner.Find(path)?.Get<T>()) as T;

    Picture? Icon => FindPart<Picture>("GemType/GemBG/GemIcon");
    Picture? Lock => FindPart<Picture>("GemType/GemBG/GemLock");
    Picture? Vip => FindPart<Picture>("GemType/NameText/Vip5BG");
    Label? NameText => FindPart<Label>("GemType/NameText");
    Label? ElementText => FindPart<Label>("ElementText");

    [PublicApi] public void InitModel(int stoneId, int index, int equipPlace, bool isLock)
    {
        (this.index, this.equipPlace, this.isLock) = (index, equipPlace, isLock);
        itemConfig = ItemConfig.Get(stoneId);
        InitUI(stoneId);
    }

    public void InitUI(int stoneId)
    {
        bool isVip = index == VipHole;
        if (stoneId == 0)
        {
            NameText.Write(Language.Get("KnapS117"));
            SetGemObjUI(false, isLock, isVip, false);
            return;
        }
        NameText.Write(itemConfig?.ItemName);
        SetGemObjUI(true, false, isVip, true);
        if (Tips.gemType1s.Contains(equipPlace)) Icon.SetSprite("Member_Online");
        else if (Tips.gemType2s.Contains(equipPlace)) Icon.SetSprite("Member_Offline");
    }

    /// <param name="isShow">Visibility of the gem, the lock, the VIP badge and the attributes, in this order.</param>
    public void SetGemObjUI(params bool[] isShow)
    {
        Component?[] shown = [Icon, Lock, Vip, ElementText];
        for (int i = 0; i < shown.Length && i < isShow.Length; i++) shown[i].SetActive(isShow[i]);
    }
}
