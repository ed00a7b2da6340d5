/// <summary>The titles that a hero can win. Nobody looks further than the picture yet.</summary>
public partial class DienstgradConfig : TableRow<DienstgradConfig>
{
    public int ID;
    public string Name;
    public int Type, Prescription;
    public string OutTimeDesc;
    public int[] LightType, LightAttribute;
    public string Image, Content;
    public int[] Skills;
    public int gotoId, missionId, order;
}
