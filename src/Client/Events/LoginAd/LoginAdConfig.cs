/// <summary>
/// A picture that is shown after login and links to a window. The table is empty on purpose, so that players aren't disturbed by ads.
/// </summary>
public class LoginAdConfig : TableRow<LoginAdConfig>
{
    public int id;
    public string image;
    /// <summary>Id of the jump that its button opens.</summary>
    public int jump;
    /// <summary>
    /// The first number is a <see cref="Vexal.UI.LoginAdModel.LoginAdCondition"/>. Without one, or with any other number, the picture is always
    /// shown.
    /// </summary>
    public int[] condition;
    public string gotoIcon;
}
