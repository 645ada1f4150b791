using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// On the map of the tournament over five levels, a copy of the league's button appears for a moment. It receives the
/// points that the levels have brought.
/// </summary>
internal static class LeagueButtonCopy
{
    /// <param name="button">The league's button. If it is hidden, it appears, too, and the copy covers it.</param>
    /// <param name="holder">Holds the copy, and the place that it takes.</param>
    /// <param name="place">The name of that place.</param>
    internal static SceneObject Show(SceneObject button, SceneObject holder, string place)
    {
        // The button shows what it shows on the road to a player who is in the tournament: see LeagueButtons.
        button.ShowPart("img-timer-bg/Container-LeagueCountDown", false);
        button.ShowPart("img-timer-bg/Container-LeagueStart", true);
        button.SetActive(true);

        // The copy stands upright in its full size, whatever moves the button.
        var copy = button.Copy(holder);
        copy.LocalScale = Vector3.One;
        copy.LocalAngle = 0;
        if (holder.Find(place) is { } target)
            MoveTo(target, copy);
        copy.SetActive(true);
        return copy;
    }

    private static void MoveTo(SceneObject place, SceneObject moved)
    {
        if (place.Rect is not { } target || moved.Rect is not { } rect)
            return;
        rect.AnchorMin = target.AnchorMin;
        rect.AnchorMax = target.AnchorMax;
        rect.Pivot = target.Pivot;
        rect.AnchoredPosition = target.AnchoredPosition;
    }
}
