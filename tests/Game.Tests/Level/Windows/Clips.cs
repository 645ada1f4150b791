namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>Clips with a reward, as tests need them.</summary>
internal static class Clips
{
    public static void MakeReady() => AdMobController.Instance.VideoReady = () => true;

    /// <summary>The clip on show has ended.</summary>
    public static void End(bool isWatched) => AdMobController.Tell(isWatched);
}
