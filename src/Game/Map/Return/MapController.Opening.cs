using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the parts around the map, such as its header, slide in.</summary>
public partial class MapController
{
    /// <summary>The prepared tweens of the map that have this id; wide windows have some of their own.</summary>
    internal PreparedTween[] TweensOf(string id)
    {
        if (OrientationDetector.IsLandscape)
            id += "-L";
        return [.. Object.GetAllBelow<PreparedTween>(true).Where(tween => tween.Id == id)];
    }

    /// <summary>Lets the map's own parts come in. Nothing in this edition calls it.</summary>
    public IEnumerator<Wait> PlayOpening()
    {
        if (UserProfile.PlayedEventName.Length == 0)
            RestartOpeningTweens();
        yield return Wait.Seconds(1);
        RestartReturn();
    }

    private void RestartOpeningTweens()
    {
        foreach (var tween in TweensOf("EPI-0"))
            tween.Restart();
    }

    /// <summary>Shows a new player where the road leads. Nothing in this edition calls it.</summary>
    public void OnFirstLaunch()
    {
        const int shownLevel = 9;
        if (!State.IsSeason)
            RestartOpeningTweens();
        if (LevelButtonOf(shownLevel) is not { } button)
            return;
        var point = MarkPlace(button);
        if (!ShowsTournament && point != null)
            MovePivot(point.AnchoredPosition);
    }

    /// <summary>
    /// Moves the pivot of a season's ground, around which it is scaled, to a point. The ground itself stays where it
    /// is. That of the road, which has a canvas of its own, needs no pivot.
    /// </summary>
    private void MovePivot(Vector2 position)
    {
        if (Ground is not { Rect: { } rect } || Ground.Get<Canvas>() != null)
            return;
        var size = rect.Size * new Vector2(Ground.LocalScale.X, Ground.LocalScale.Y);
        var pivot = (position - rect.AnchoredPosition) / size + rect.Pivot;
        var movesBothWays = ScreenShape.Instance.IsPhone || OrientationDetector.IsLandscape;
        rect.Pivot = movesBothWays ? pivot : rect.Pivot with { X = pivot.X };
        rect.AnchoredPosition = movesBothWays ? position : rect.AnchoredPosition with { X = position.X };
    }

    /// <summary>
    /// Puts an empty object of the screen where the button is, so that its place can be read in the units of the
    /// screen.
    /// </summary>
    private SceneObject? MarkPlace(SceneObject button)
    {
        if (Object.Find("SafeArea/positionObject") is not { } point)
            return null;
        point.Position = button.Position with { Z = 0 };
        return point;
    }
}
