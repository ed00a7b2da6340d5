// What others see of it.
public partial class EquipModel
{
    /// <summary>By item; 0 for nothing.</summary>
    public struct EquipAppearance
    {
        public int clothes, weapon, secondary, wings, fashionClothes, fashionWeapon, fashionSecondary;
        /// <summary>All pieces belong together.</summary>
        public bool isSuit;

        /// <summary>From worn items, whatever their order; of one place the last counts.</summary>
        internal static EquipAppearance Of(IEnumerable<uint> items)
        {
            var look = new EquipAppearance();
            foreach (uint worn in items)
            {
                int item = (int)worn;
                switch (ItemConfig.Get(item)?.EquipPlace)
                {
                    case 1: look.weapon = item; break;
                    case 2: look.secondary = item; break;
                    case 4: look.clothes = item; break;
                    case 13: look.wings = item; break;
                    case 20: look.fashionWeapon = item; break;
                    case 21: look.fashionClothes = item; break;
                    case 22: look.fashionSecondary = item; break;
                }
            }
            return look;
        }
    }

    /// <summary>What the login said of him; his packs are not asked yet.</summary>
    public EquipAppearance GetAppearance() => EquipAppearance.Of(from one in PlayerDatas.Instance.loginInfo?.EquipInfo ?? [] select one.ItemID);
}
