/// <summary>Kinds of pet items: food, unlock items and attribute stones.</summary>
public enum PetEnum { PetDan, PetDebris, PetStone }

namespace Vexal.UI
{
    /// <summary>One of the hero's pets.</summary>
    public class PetBackpack
    {
        public int PetClass, PetStatus, ItemPlace, petExp;
        public List<int>? PetSkill;
    }

    /// <summary>The hero's pets. Each pet is an item in the pet pack. The item's data holds the pet's id, class and state.</summary>
    public partial class PetModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
    {
        internal const int PetFuncId = FuncIds.Pets;
        const int Experience = 208, ActiveStatus = 1;

        /// <summary>Pet id → pet, in the order in which they were unlocked.</summary>
        public readonly OrderedDictionary<int, PetBackpack> _DicPetBack = [];
        public bool isServerPrepare { get; private set; }

        /// <summary>The active pet, and the pet selected in the windows. 0 means none.</summary>
        public int PetNow { get; private set; }
        public int curPetId { get; set; }

        /// <summary>Raised when a pet was unlocked.</summary>
        public static event Action? Event_H0704Add;
        /// <summary>Raised when a pet has changed, and when one has become active.</summary>
        public static event Action<int>? Event_H0704Update, Event_SpiritPetPlay;
        public static event Action<HA339_tagMCAttrFruitEatCntList>? Event_Ha339;
        public event Action? onPetInfoUpdate, PlayerLoginOkData;

        static PackModel Packs => PackModel.Instance;

        public override void Init()
        {
            TunableReader.Fill(this);
            allPetConfigs = [.. PetInfoConfig.GetValues().OrderBy(static pet => pet.Sort)];
            LoadSkills();
            CreateRedPoints();
            Packs.refreshItemCountEvent += OnItemRefreshEvent;
            Packs.refrechPackEvent += OnPackRefreshed;
            FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        }

        public override void UnInit()
        {
            Packs.refreshItemCountEvent -= OnItemRefreshEvent;
            Packs.refrechPackEvent -= OnPackRefreshed;
            FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        }

        public void OnBeforePlayerDataInitialize()
        {
            (isServerPrepare, hasSendAutoActive, Wait) = (false, false, true);
            PetNow = curPetId = MinAtkNunber = MaxAtkNunber = 0;
            _DicPetBack.Clear();
            _TagPetItem.Clear();
            _PetSkillAcquire.Clear();
        }

        /// <summary>Starts the updates. The pack is read again here, because a hero without pets has no pet pack yet.</summary>
        public void OnPlayerLoginOk()
        {
            GlobalTimeEvent.Instance.secondEvent -= CheckAnswerTimeout;
            GlobalTimeEvent.Instance.secondEvent += CheckAnswerTimeout;
            OnPackRefreshed(PackType.PetPack);
            isServerPrepare = true;
            RefreshRedPoints();
            TryAutoActivePet();
            Signals.RaiseEach(PlayerLoginOkData);
        }

        void OnPackRefreshed(PackType pack) { if (pack == PackType.PetPack) foreach (var item in Packs.GetItems(pack, default) ?? []) PetH0704(item); }

        void OnItemRefreshEvent(PackType pack, int index, int itemId)
        {
            if (pack == PackType.PetPack) PetH0704(Packs.GetItemByIndex(pack, index));
            if (pack != PackType.Item) return;
            if (_TagPetItem.ContainsKey(itemId)) PetStoneRed();
            if (itemId == petUpgradeToolId) GetCultivateRedPoint();
            if (PetInfoConfig.GetItemUnLockPet(itemId) is not (> 0 and var unlockedPet)) return;
            PetActivateRedPoint();
            if (unlockedPet == autoActivePetId) TryAutoActivePet();
        }

        void OnFuncStateChange(int funcId)
        {
            if (funcId != PetFuncId) return;
            RefreshRedPoints();
            TryAutoActivePet();
        }

        public void PetH0704(ItemModel? item)
        {
            if (item is null || item.GetUseDataFirstValue(ItemUseDataKey.pet_NPCID) is not (> 0 and var pet)) return;
            bool known = _DicPetBack.TryGetValue(pet, out var backpack);
            backpack ??= _DicPetBack[pet] = new();
            backpack.PetSkill = item.GetUseData(ItemUseDataKey.pet_Skill);
            backpack.ItemPlace = item.itemInfo.index;
            backpack.petExp = item.GetUseDataFirstValue(Experience);
            // The server counts the classes from 0.
            (backpack.PetClass, backpack.PetStatus) =
                (item.GetUseData(ItemUseDataKey.pet_ClassLV) is [var rank, ..] ? rank + 1 : 0, item.GetUseDataFirstValue(ItemUseDataKey.pet_State));
            AddAcquiredSkills(backpack.PetSkill);
            GetPetMinAndMaxAttack();
            bool isNewlyActive = backpack.PetStatus == ActiveStatus && PetNow != pet;
            if (isNewlyActive) PetNow = pet;
            if (!isServerPrepare) return;
            RefreshRedPoints();
            if (!known) Signals.RaiseEach(Event_H0704Add);
            else
            {
                Signals.RaiseEach(Event_H0704Update, pet);
                if (backpack.PetStatus == ActiveStatus) Signals.RaiseEach(Event_SpiritPetPlay, ActiveStatus);
            }
            if (isNewlyActive) ScrollTip.ShowTip(Language.Get("Z1811"));
            Signals.RaiseEach(onPetInfoUpdate);
        }

        public bool IsPetUnlock(int petId) => _DicPetBack.ContainsKey(petId);
        public bool IsPetMaxLevel(int petId) =>
            _DicPetBack.TryGetValue(petId, out var pet) && pet.PetClass >= (PetInfoConfig.Get(petId)?.MaxRank ?? 0);

        public void SendBreakPetLockQuest(int petId)
        {
            GameNetSystem.Instance.SendInfo(new CA702_tagCMActivatePet { PetNPCID = (uint)petId });
            ItemOperateUtility.Instance.useItemModel = null;
        }

        /// <param name="petIndex">The pet's index in the pet pack.</param>
        public void SendPetTrainQuest(int petIndex, int number) =>
            GameNetSystem.Instance.SendInfo(new CA704_tagCMPetClassUP { PetItemIndex = (byte)petIndex, UseItemCnt = (ushort)number });
        /// <summary>Requests that the pet at this index of the pet pack becomes the active one.</summary>
        public void SendPetSwitchQuest(int petIndex) =>
            GameNetSystem.Instance.SendInfo(new C1603_tagCPetStateChange { PetID = (uint)petIndex, State = 1 });

        /// <summary>The first pet is unlocked automatically as soon as the pack holds its unlock item.</summary>
        [Tunable("AutoActivePetHorse")] public int autoActivePetId { get; private set; }
        bool hasSendAutoActive;

        void TryAutoActivePet()
        {
            if (!isServerPrepare || hasSendAutoActive || !IsOpen || IsPetUnlock(autoActivePetId) || !CanUnlock(PetInfoConfig.Get(autoActivePetId)))
                return;
            hasSendAutoActive = true;
            SendBreakPetLockQuest(autoActivePetId);
        }
    }
}
