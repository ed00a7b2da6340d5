/// <summary>The login screen's scene.</summary>
public partial class LoginStage : Stage;
