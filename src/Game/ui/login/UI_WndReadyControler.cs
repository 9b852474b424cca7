namespace Ostrel.Game;

public partial class UI_WndReadyControler
{
    private static long opID_;

    /// <summary>Numbers the ready room's operations.</summary>
    public static long GetOpID() => opID_;

    public static long GetOpID_Add() => opID_ = opID_ == long.MaxValue ? 0 : opID_ + 1;
}
