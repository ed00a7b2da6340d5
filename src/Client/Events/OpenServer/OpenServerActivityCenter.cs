/// <summary>What goes on during the first days of a server; activities register under their order.</summary>
public partial class OpenServerActivityCenter : Singleton<OpenServerActivityCenter>
{
    [StandIn("Events/OpenServer")] public bool IsActivityOpen(int funcOrder) => false;

    [StandIn("Events/OpenServer")] public bool IsAnyActivityOpen(out int functionOrder)
    {
        functionOrder = 0;
        return false;
    }
}
