using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the header of the map slide in when the game begins. The buttons beside the road can slide in, too.
/// </summary>
public sealed class MapEntrance : Component
{
    /// <summary>Ids of tweens in the map's template.</summary>
    private const string HeaderTweens = "EPI-1",
        ButtonTweens = "EPI-0";

    /// <summary>
    /// Lets the header with lives and coins slide in. It waits above the window until the title picture of the game has
    /// left.
    /// </summary>
    internal IEnumerator<Wait> SlideHeaderIn()
    {
        // Chosen once, while the header is in its own place: there a tween ends. If the window is turned meanwhile, the
        // tweens for its new shape would begin with the header above the window, and end there.
        var tweens = FindTweens(HeaderTweens);
        do
        {
            foreach (var tween in tweens)
                tween.Restart();
            yield return Wait.Frame;
        } while (Stage.Current.FindAll<SplashScreen>().Count > 0);
    }

    /// <summary>Lets the buttons beside the road slide in from the edges of the window.</summary>
    internal void SlideButtonsIn()
    {
        foreach (var tween in FindTweens(ButtonTweens))
        {
            // A banner may have moved the button since it slid in last.
            if (!Tween.IsMoving(tween.Object))
                tween.Rebuild();
            tween.Restart();
        }
    }

    /// <summary>Wide windows have tweens of their own, with "-L" behind the id.</summary>
    private PreparedTween[] FindTweens(string id)
    {
        var idOfLayout = OrientationDetector.IsLandscape ? id + "-L" : id;
        return [.. Object.GetAllInChildren<PreparedTween>(withInactive: true).Where(tween => tween.Id == idOfLayout)];
    }
}
