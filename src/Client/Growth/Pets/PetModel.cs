namespace Vexal.UI;

/// <summary>One of the hero's pets.</summary>
public class PetBackpack
{
    public int PetClass, PetStatus, ItemPlace, petExp;
    public List<int>? PetSkill;
}

/// <summary>The hero's pets. Each is a thing in a pack of their own, and says in its data who it is and whether it goes with him.</summary>
public partial class PetModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Pet = 200, Skills = 201, Class = 202, Status = 204, Experience = 208, Outside = 1;

    /// <summary>By kind, in the order in which they came.</summary>
    public readonly OrderedDictionary<int, PetBackpack> _DicPetBack = [];
    bool isServerPrepare;

    /// <summary>The kind of the pet that is out; 0 for none.</summary>
    public int PetNow { get; private set; }

    /// <summary>A pet has come; one of them has changed; one goes with the hero.</summary>
    public static event Action? Event_H0704Add;
    public static event Action<int>? Event_H0704Update, Event_SpiritPetPlay;
    public event Action? onPetInfoUpdate;

    static PackModel Packs => ModelCenter.Instance.GetModel<PackModel>();

    public override void Init()
    {
        Packs.refreshItemCountEvent += OnItemRefreshEvent;
        Packs.refrechPackEvent += OnPackRefreshed;
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= OnItemRefreshEvent;
        Packs.refrechPackEvent -= OnPackRefreshed;
    }

    public void OnBeforePlayerDataInitialize()
    {
        (isServerPrepare, PetNow) = (false, 0);
        _DicPetBack.Clear();
    }

    public void OnPlayerLoginOk() => isServerPrepare = true;

    void OnPackRefreshed(PackType pack) { if (pack == PackType.PetPack) foreach (var item in Packs.GetItems(pack, default) ?? []) PetH0704(item); }
    void OnItemRefreshEvent(PackType pack, int index, int itemId) { if (pack == PackType.PetPack) PetH0704(Packs.GetItemByIndex(pack, index)); }

    public void PetH0704(ItemModel? item)
    {
        if (item is null || item.GetUseDataFirstValue(Pet) is not (> 0 and var pet)) return;
        bool known = _DicPetBack.TryGetValue(pet, out var own);
        own ??= _DicPetBack[pet] = new();
        (own.PetSkill, own.ItemPlace, own.petExp) = (item.GetUseData(Skills), item.itemInfo.index, item.GetUseDataFirstValue(Experience));
        (own.PetClass, own.PetStatus) = (item.GetUseData(Class) is [var rank, ..] ? rank + 1 : 0, item.GetUseDataFirstValue(Status));
        bool changes = own.PetStatus == Outside && PetNow != pet;
        if (changes) PetNow = pet;
        if (!isServerPrepare) return;
        if (!known) Signals.RaiseEach(Event_H0704Add);
        else
        {
            Signals.RaiseEach(Event_H0704Update, pet);
            if (own.PetStatus == Outside) Signals.RaiseEach(Event_SpiritPetPlay, Outside);
        }
        if (changes) ScrollTip.ShowTip(Language.Get("Z1811"));
        Signals.RaiseEach(onPetInfoUpdate);
    }

    public bool IsPetUnlock(int petId) => _DicPetBack.ContainsKey(petId);

    public void SendBreakPetLockQuest(int petId) => GameNetSystem.Instance.SendInfo(new CA702_tagCMActivatePet { PetNPCID = (uint)petId });
    /// <param name="petIndex">Its place in the pack.</param>
    public void SendPetTrainQuest(int petIndex, int number) =>
        GameNetSystem.Instance.SendInfo(new CA704_tagCMPetClassUP { PetItemIndex = (byte)petIndex, UseItemCnt = (ushort)number });
    /// <summary>The pet at this place of its pack goes with him from now on.</summary>
    public void SendPetSwitchQuest(int petIndex) => GameNetSystem.Instance.SendInfo(new C1603_tagCPetStateChange { PetID = (uint)petIndex, State = 1 });
}
