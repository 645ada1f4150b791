namespace Pelloria.Game;

/// <summary>
/// Whether a network can be reached, and with it everything behind <see cref="Online"/>. For those who ask for nothing
/// there.
/// </summary>
public static class Internet
{
    public static bool IsReachable => Online.IsReachable;
}
