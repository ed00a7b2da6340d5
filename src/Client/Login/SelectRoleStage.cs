/// <summary>The hero of the account waits to be sent into the world.</summary>
public partial class SelectRoleStage : Stage;
