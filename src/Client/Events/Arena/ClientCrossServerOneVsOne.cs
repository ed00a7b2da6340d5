/// <summary>A duel against an opponent whom this client plays.</summary>
public static partial class ClientCrossServerOneVsOne
{
    public static bool isClientCrossServerOneVsOne { get; set; }

    public static void StartClientCrossServerOneVsOne() => CrossServerLogin.Instance.SetWaitForLoginCrossServerState(false);
}
