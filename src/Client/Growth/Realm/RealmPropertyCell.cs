namespace Vexal.UI;

/// <summary>Attributes of a realm. They can be compared with those of the previous realm.</summary>
public class RealmPropertyCell : Component
{
    PropertyBehaviour?[] m_Properties = [];

    public void Display(int realmLv, bool compare)
    {
        var (gives, before) = (Of(realmLv), Of(realmLv - 1));
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < gives.Count);
            if (i >= gives.Count) continue;
            var (property, value) = gives[i];
            if (compare) m_Properties[i].OrNullIfDestroyed()?.DisplayRealm(property, value, value - before.Find(one => one.Property == property).Value);
            else m_Properties[i].OrNullIfDestroyed()?.DisplayGodWeaponAdd(property, value, 0);
        }
    }

    internal static List<(int Property, int Value)> Of(int realm) =>
        RealmConfig.Get(realm) is { AddAttrType: { } types, AddAttrNum: { } values } ? [.. types.Zip(values)] : [];
}
