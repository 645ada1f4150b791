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
}
