using Vexal.UI;

// What others see of it, and what the window shows of the chosen set.
public partial class EquipModel
{
    /// <summary>By item; 0 for nothing.</summary>
    public struct EquipAppearance
    {
        public int job, clothes, weapon, secondary, wings, mount, guard1, fashionClothes, fashionWeapon, fashionSecondary;
        /// <summary>All pieces belong together.</summary>
        public bool isSuit;

        /// <summary>From worn items, whatever their order; of one place the last counts.</summary>
        internal static EquipAppearance Of(IEnumerable<uint> items)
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
    /// <summary>The chosen set is the one that others see.</summary>
    public readonly LogicBool isAppearanceLevel = new();
    public readonly LogicInt fightPoint = new();
    /// <summary>Where a piece for the pressed place is found.</summary>
    public readonly LogicList<int> getWays = new();
    public event Action? appearanceChangeEvent;

    /// <summary>Of the set that the hero shows.</summary>
    public EquipAppearance GetAppearance() => GetAppearance(Hero.suitLevel);

    public EquipAppearance GetAppearance(int level)
    {
        if (GetEquipSet(level) is not { } set) return default;
        return set.GetAppearance() with
        {
            wings = Single(RoleEquipType.Wing), mount = Single(RoleEquipType.Mount), guard1 = Single(RoleEquipType.Guard),
            fashionClothes = Single(RoleEquipType.FashionClothes), fashionWeapon = Single(RoleEquipType.FashionWeapon),
            fashionSecondary = Single(RoleEquipType.FashionWeapon2), isSuit = SuitPlaces.All(place => IsDressedInSuit(new(level, place))),
        };
    }

    /// <summary>What is worn once, whatever the sets.</summary>
    static int Single(RoleEquipType type) =>
        EquipPlaceMapConfig.TryGetServerPlace(0, (int)type, out int place) ? (int)(packModel.GetItemByIndex(PackType.Equip, place)?.itemId ?? 0) : 0;

    public void UpdateAppearanceState(int level) => isAppearanceLevel.value = level == Hero.suitLevel;

    /// <summary>Asks the server to show this set to others.</summary>
    public void SetAppearance(int level)
    {
        if (GetEquipSet(level) is not null) GameNetSystem.Instance.SendInfo(new C032F_tagCRequestEquipShowHide { EquipShowSwitch = (uint)level });
    }

    public int GetFightPoint(int level) => GetEquipSet(level)?.fightPower ?? 0;

    public void RefreshGetWays(Int2 position)
    {
        getWays.Clear();
        if (position.x != 0 && position.y != 0 && EquipControlConfig.Get(position.x, position.y) is { } row) getWays.AddRange(row.getWays);
    }

    public void ClearGetWays() => getWays.Clear();

    /// <summary>The window is closed: the next one begins anew.</summary>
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
