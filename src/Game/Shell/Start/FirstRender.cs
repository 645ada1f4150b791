using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows whether the window has drawn what a player sees first: the map, or the question for consent. The
/// <see cref="SplashScreen"/> waits for that, but only for a few seconds.
/// </summary>
internal static class FirstRender
{
    internal static bool IsDone { get; private set; }

    /// <summary>
    /// Sets <see cref="IsDone"/> as soon as the window has drawn what there is now. A slow machine needs a while for
    /// all the pictures.
    /// </summary>
    internal static IEnumerator<Wait> Watch()
    {
        var wanted = Stage.Current.Frame;
        while (Stage.Current.View.LastCompleteFrame <= wanted)
            yield return Wait.Frame;
        IsDone = true;
    }
}
