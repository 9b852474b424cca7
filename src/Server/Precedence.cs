using System.Runtime.InteropServices;

namespace Ostrel.Server;

/// <summary>
/// The few threads through which everything passes go before all others of the machine. Thousands of links and the referees have enough to do for
/// every processor, and whenever one of these threads waited for its turn, everybody did.
/// </summary>
internal static class Precedence
{
    /// <summary>Linux's SCHED_RR, not passed on to threads and processes that the caller starts.</summary>
    private const int InTurnsWithoutHeirs = 2 | 0x40000000;

    private const int Caller = 0;

    /// <summary>Only where the server is a program of its own: inside a game it must not keep the pictures waiting.</summary>
    public static bool IsWanted { get; set; }

    /// <summary>For the calling thread, where whoever runs the server has allowed it. Elsewhere it goes on as the others do.</summary>
    public static void Take()
    {
        if (!IsWanted)
        {
            return;
        }

        if (OperatingSystem.IsLinux())
        {
            // .NET gives threads no priorities there.
            var priority = 1;
            _ = sched_setscheduler(Caller, InTurnsWithoutHeirs, ref priority);
        }
        else
        {
            Thread.CurrentThread.Priority = ThreadPriority.Highest;
        }
    }

    [DllImport("libc")]
    private static extern int sched_setscheduler(int thread, int policy, ref int priority);
}
