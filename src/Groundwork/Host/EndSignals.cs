using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>
/// Calls back when the system wants the program to end: the player presses Ctrl+C, logs out or closes the terminal. The program isn't killed, but
/// must end itself, after it has saved everything. Further signals don't interrupt that.
/// </summary>
public static class EndSignals
{
    /// <summary>Kept until the program has ended, because a signal without a registration would kill it.</summary>
    static PosixSignalRegistration[] registrations = [];

    /// <param name="end">Runs on a thread of its own, once for each signal.</param>
    public static void Handle(Action end) => registrations = Array.ConvertAll([PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP],
        signal => PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            end();
            // Windows kills the program as soon as this returns, unless the player has pressed Ctrl+C.
            if (OperatingSystem.IsWindows() && signal != PosixSignal.SIGINT) Thread.Sleep(Timeout.Infinite);
        }));
}
