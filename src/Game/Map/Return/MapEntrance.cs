using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the parts around the map, such as its header, slide in when the game begins.</summary>
public sealed class MapEntrance : Component
{
    /// <summary>Ids of tweens in the map's template.</summary>
    private const string HeaderTweens = "EPI-1",
        OtherTweens = "EPI-0";

    /// <summary>
    /// Lets the header with lives and coins slide in. It waits above the window until the title picture of the game has
    /// left.
    /// </summary>
    internal IEnumerator<Wait> SlideHeaderIn()
    {
        // Chosen once. If the window is turned meanwhile, the tweens for its new shape would take the place above it
        // for the header's own.
        var tweens = TweensOf(HeaderTweens);
        do
        {
            foreach (var tween in tweens)
                tween.Restart();
            yield return Wait.Frame;
        } while (Stage.Current.FindAll<SplashScreen>().Count > 0);
    }

    /// <summary>Wide windows have tweens of their own, with "-L" behind the id.</summary>
    private PreparedTween[] TweensOf(string id)
    {
        if (OrientationDetector.IsLandscape)
            id += "-L";
        return [.. Object.GetAllBelow<PreparedTween>(true).Where(tween => tween.Id == id)];
    }

    // ---- For other editions; nothing in this one calls it ----

    public IEnumerator<Wait> Play()
    {
        if (UserProfile.PlayedEventName.Length == 0)
            RestartTweens();
        yield return Wait.Seconds(1);
        MapController.Instance!.RestartReturn();
    }

    private void RestartTweens()
    {
        foreach (var tween in TweensOf(OtherTweens))
            tween.Restart();
    }

    /// <summary>Shows a new player where the road leads.</summary>
    public void PlayForNewPlayer()
    {
        const int shownLevel = 9;
        var map = MapController.Instance!;
        if (!map.State.IsSeason)
            RestartTweens();
        if (map.ShowsTournament || map.Ground == null || map.LevelButtonOf(shownLevel) is not { } button)
            return;
        // An empty object of the screen, from which the button's place can be read in the units of the screen.
        if (Object.Find("SafeArea/positionObject") is not { } point)
            return;
        point.Position = button.Position with { Z = 0 };
        MovePivot(map.Ground, point.AnchoredPosition);
    }

    /// <summary>
    /// Moves the pivot of a season's ground, around which it is scaled, to a point. The ground itself stays where it
    /// is. That of the road, which has a canvas of its own, needs no pivot.
    /// </summary>
    private static void MovePivot(SceneObject ground, Vector2 position)
    {
        if (ground.Rect is not { } rect || ground.Get<Canvas>() != null)
            return;
        var size = rect.Size * new Vector2(ground.LocalScale.X, ground.LocalScale.Y);
        var pivot = (position - rect.AnchoredPosition) / size + rect.Pivot;
        var movesBothWays = ScreenShape.Instance.IsPhone || OrientationDetector.IsLandscape;
        rect.Pivot = movesBothWays ? pivot : rect.Pivot with { X = pivot.X };
        rect.AnchoredPosition = movesBothWays ? position : rect.AnchoredPosition with { X = position.X };
    }
}
