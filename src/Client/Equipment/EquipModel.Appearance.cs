using Vexal.UI;

// The hero's visible equipment, and what the window shows of the selected set.
public partial class EquipModel
{
    /// <summary>Item ids of the visible equipment; 0 for an empty slot.</summary>
    public struct EquipAppearance
    {
        public int job, clothes, weapon, secondary, wings, mount, guard1, fashionClothes, fashionWeapon, fashionSecondary;
        /// <summary>True if all pieces belong to one suit.</summary>
        public bool isSuit;

        /// <summary>Builds the appearance from worn items in any order. If two items use the same slot, the last one counts.</summary>
        internal static EquipAppearance FromItems(IEnumerable<uint> items)
        {
            var look = new EquipAppearance();
            foreach (uint worn in items)
            {
                int item = (int)worn;
                switch ((RoleEquipType?)ItemConfig.Get(item)?.EquipPlace)
                {
                    case RoleEquipType.Weapon: look.weapon = item; break;
                    case RoleEquipType.Weapon2: look.secondary = item; break;
                    case RoleEquipType.Clothes: look.clothes = item; break;
                    case RoleEquipType.Wing: look.wings = item; break;
                    case RoleEquipType.FashionWeapon: look.fashionWeapon = item; break;
                    case RoleEquipType.FashionClothes: look.fashionClothes = item; break;
                    case RoleEquipType.FashionWeapon2: look.fashionSecondary = item; break;
                }
            }
            return look;
        }
    }

    public readonly LogicStruct<EquipAppearance> appearance = new();
    /// <summary>True if other players see the selected set.</summary>
    public readonly LogicBool isAppearanceLevel = new();
    public readonly LogicInt fightPoint = new();
    /// <summary>Where pieces for the selected slot can be found.</summary>
    public readonly LogicList<int> getWays = new();
    public Int2 getWaysSlot { get; private set; }
    public event Action? appearanceChangeEvent;

    /// <summary>Appearance of the set that other players see.</summary>
    public EquipAppearance GetAppearance() => GetAppearance(Hero.suitLevel);

    public EquipAppearance GetAppearance(int level)
    {
        if (GetEquipSet(level) is not { } set) return default;
        return set.GetAppearance() with
        {
            wings = GetSharedItem(RoleEquipType.Wing), mount = GetSharedItem(RoleEquipType.Mount), guard1 = GetSharedItem(RoleEquipType.Guard),
            fashionClothes = GetSharedItem(RoleEquipType.FashionClothes), fashionWeapon = GetSharedItem(RoleEquipType.FashionWeapon),
            fashionSecondary = GetSharedItem(RoleEquipType.FashionWeapon2), isSuit = SuitPlaces.All(place => IsDressedInSuit(new(level, place))),
        };
    }

    /// <summary>Item in a slot that exists only once, not once per set.</summary>
    static int GetSharedItem(RoleEquipType type) =>
        EquipPlaceMapConfig.TryGetServerPlace(0, (int)type, out int place) ? (int)(packModel.GetItemByIndex(PackType.Equip, place)?.itemId ?? 0) : 0;

    public void UpdateAppearanceState(int level) => isAppearanceLevel.value = level == Hero.suitLevel;

    /// <summary>Asks the server to show this set to other players.</summary>
    public void SetAppearance(int level)
    {
        if (GetEquipSet(level) is not null) GameNetSystem.Instance.SendInfo(new C032F_tagCRequestEquipShowHide { EquipShowSwitch = (uint)level });
    }

    public int GetFightPoint(int level) => GetEquipSet(level)?.fightPower ?? 0;

    public void RefreshGetWays(Int2 position)
    {
        getWaysSlot = position;
        getWays.Clear();
        if (position.x != 0 && position.y != 0 && EquipControlConfig.Get(position.x, position.y) is { } row) getWays.AddRange(row.getWays);
    }

    public void ClearGetWays() => getWays.Clear();

    /// <summary>Resets the selection when the window closes.</summary>
    public void ResetOperateParams()
    {
        (selectedLevel.value, selectedStarLevel.value, fightPoint.value) = (0, 0, 0);
        appearance.value = default;
        suitProperty.value = default;
        suitActive.value = default;
        foreach (var list in (LogicList<int>[])[suitPlaces, suitPlaceCollectEffects, getWays]) list.Clear();
        candidateEquips.Clear();
    }
}
