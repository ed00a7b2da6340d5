namespace Vexal.UI;

/// <summary>
/// For what costs more each time. Until the server has answered nobody has seen the next price, so a second press goes for nothing.
/// </summary>
public sealed class RisingPrice
{
    /// <summary>Seconds. A server that refuses may say nothing.</summary>
    const double Patience = 4;

    double until;

    /// <summary>Whether it may be asked for now; then the next time has to wait.</summary>
    public bool Ask()
    {
        if (Clocks.ExactReal < until) return false;
        until = Clocks.ExactReal + Patience;
        return true;
    }

    public void Answered() => until = 0;
}
