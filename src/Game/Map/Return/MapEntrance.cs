using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the parts around the map, such as its header, slide in.</summary>
public sealed class MapEntrance : Component
{
    /// <summary>The prepared tweens of the map that have this id; wide windows have some of their own.</summary>
    internal PreparedTween[] TweensOf(string id)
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
        foreach (var tween in TweensOf("EPI-0"))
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
