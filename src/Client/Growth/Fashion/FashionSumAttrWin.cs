namespace Vexal.UI;

/// <summary>Total attributes from all unlocked fashion and from the wardrobe level.</summary>
public class FashionSumAttrWin : Window
{
    Label? activateNumText, wardrobeLvText, noneActivate, noneLvAdd;
    PropertyBehaviour?[] activateAttrs = [], lvAddAttrs = [];

    static FashionDressModel Model => FashionDressModel.Instance;

    protected override void OnPreOpen()
    {
        Model.TryGetActiveFashionDress(out var own);
        activateNumText.Write(Language.Get("Fashion_Own", own.Count, Model.fashoinDressCount));
        wardrobeLvText.Write(Language.Get("FashionDress106", Model.cabinetLevel));
        var sum = new Dictionary<int, int>();
        foreach (int id in own)
        {
            Model.TryGetFashionDressProperty(id, Model.GetFashionDressLevel(id), out var gives);
            foreach (var (attribute, value) in gives) sum[attribute] = sum.GetValueOrDefault(attribute) + value;
        }
        Fill(activateAttrs, noneActivate, sum);
        Model.TryGetCabinetProperty(Model.cabinetLevel, out var room);
        Fill(lvAddAttrs, noneLvAdd, room ?? []);
    }

    static void Fill(PropertyBehaviour?[] rows, Label? none, Dictionary<int, int> gives)
    {
        none.SetActive(gives.Count == 0);
        for (int i = 0; i < rows.Length; i++)
        {
            rows[i].SetActive(i < gives.Count);
            if (i < gives.Count) rows[i].OrNullIfDestroyed()?.DisplayUpper(gives.ElementAt(i).Key, gives.ElementAt(i).Value);
        }
    }
}
