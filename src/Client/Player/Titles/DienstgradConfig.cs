/// <summary>The titles that a hero can earn: picture, duration, attributes, skills, and where they are earned.</summary>
public partial class DienstgradConfig : TableRow<DienstgradConfig>, IConfigPostProcess
{
    public int ID;
    public string Name;
    /// <summary>The tab in which the title is listed, and the seconds that it lasts (0 for ever).</summary>
    public int Type, Prescription;
    public string OutTimeDesc;
    public int[] LightType, LightAttribute;
    public string Image, Content;
    public int[] Skills;
    public int gotoId, missionId, order;

    static readonly Dictionary<int, List<DienstgradConfig>> titlesByType = [];

    public void OnConfigParseCompleted()
    {
        if (!titlesByType.TryGetValue(Type, out var same)) titlesByType[Type] = same = [];
        same.RemoveAll(one => one.ID == ID);
        same.Add(this);
    }

    public static List<DienstgradConfig>? GetTitlesByType(int type) => titlesByType.GetValueOrDefault(type);
    [PublicApi] public static int[]? GetTitleAttrType(int titleId) => Get(titleId)?.LightType;
    [PublicApi] public static int[]? GetTitleAttrValue(int titleId) => Get(titleId)?.LightAttribute;

    /// <summary>The attributes of the title. If the two lists differ in length, the extra entries are ignored.</summary>
    public IEnumerable<(int Property, int Value)> Attributes => (LightType ?? []).Zip(LightAttribute ?? []);
}
