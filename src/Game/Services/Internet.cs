namespace Pelloria.Game;

/// <summary>Whether a network can be reached, and with it everything behind <see cref="Online"/>.</summary>
public static class Internet
{
    public static bool IsReachable => Online.IsReachable;
}
