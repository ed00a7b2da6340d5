/// <summary>Something that a login may point to. The table is empty on purpose: nothing jumps at anybody who comes to play.</summary>
public class LoginAdConfig : TableRow<LoginAdConfig>
{
    public int id;
    public string image;
    /// <summary>Where its button leads.</summary>
    public int jump;
    /// <summary>The first is a <see cref="Vexal.UI.LoginAdModel.LoginAdCondition"/>; none or another number: always.</summary>
    public int[] condition;
    public string gotoIcon;
}
