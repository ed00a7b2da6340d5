namespace Vexal.UI;

/// <summary>Total attributes from all unlocked fashion and from the wardrobe level.</summary>
public class FashionSumAttrWin : Window
{
    Label? activateNumText, wardrobeLvText, noneActivate, noneLvAdd;
    PropertyBehaviour?[] activateAttrs = [], lvAddAttrs = [];

    static FashionDressModel Model => FashionDressModel.Instance;

    protected override void OnPreOpen()
    {
        Model.TryGetActiveFashionDress(out var unlocked);
        activateNumText.Write(Language.Get("Fashion_Own", unlocked.Count, Model.fashoinDressCount));
        wardrobeLvText.Write(Language.Get("FashionDress106", Model.cabinetLevel));
        var sum = new Dictionary<int, int>();
        foreach (int id in unlocked)
        {
            Model.TryGetFashionDressProperty(id, Model.GetFashionDressLevel(id), out var attributes);
            foreach (var (attribute, value) in attributes) sum[attribute] = sum.GetValueOrDefault(attribute) + value;
        }
        Fill(activateAttrs, noneActivate, sum);
        Model.TryGetCabinetProperty(Model.cabinetLevel, out var wardrobeAttributes);
        Fill(lvAddAttrs, noneLvAdd, wardrobeAttributes ?? []);
    }

    static void Fill(PropertyBehaviour?[] rows, Label? none, Dictionary<int, int> attributes)
    {
        none.SetActive(attributes.Count == 0);
        for (int i = 0; i < rows.Length; i++)
        {
            rows[i].SetActive(i < attributes.Count);
            if (i < attributes.Count) rows[i].IfAlive()?.DisplayUpper(attributes.ElementAt(i).Key, attributes.ElementAt(i).Value);
        }
    }
}
