namespace Vexal.UI;

/// <summary>Attributes of a realm. They can be compared with those of the previous realm.</summary>
public class RealmPropertyCell : Component
{
    PropertyBehaviour?[] m_Properties = [];

    public void Display(int realmLv, bool compare)
    {
        var (attributes, before) = (GetAttributes(realmLv), GetAttributes(realmLv - 1));
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < attributes.Count);
            if (i >= attributes.Count) continue;
            var (property, value) = attributes[i];
            if (compare) m_Properties[i].IfAlive()?.DisplayRealm(property, value, value - before.Find(one => one.Property == property).Value);
            else m_Properties[i].IfAlive()?.DisplayGodWeaponAdd(property, value, 0);
        }
    }

    internal static List<(int Property, int Value)> GetAttributes(int realm) =>
        RealmConfig.Get(realm) is { AddAttrType: { } types, AddAttrNum: { } values } ? [.. types.Zip(values)] : [];
}
