using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Calculates how the road's ground has to lie so that the player sees a level well, for <see cref="RoadScroller"/>.
/// <para>The ground is larger than the view, and is moved down to show what is higher on it. Places on it are in units
/// of the ground; all other heights are in units of the screen, and are counted from <see cref="RoomBelow"/> above the
/// lower edge of the view.</para>
/// </summary>
internal sealed class RoadFraming(MapRoad road)
{
    /// <summary>
    /// The ground can be scrolled this far below its foot, so that the first levels are not covered by the buttons
    /// there.
    /// </summary>
    internal const float RoomBelow = 200;

    /// <summary>From a level to the upper edge: the player's pin beside it, and lives and coins.</summary>
    private const float RoomForPin = 225;

    /// <summary>
    /// In an upright window a level stands above <see cref="RoomBelow"/> by the window's height, divided by this.
    /// </summary>
    private const float LevelHeightDivisor = 5.5f;

    /// <summary>Units of the screen for one of the ground, which is scaled to fit the window.</summary>
    private readonly float groundScale = road.Ground!.LocalScale.Y;

    /// <summary>
    /// Where the foot of the ground must lie to show a level: 0 for the first levels, and further below 0 the higher
    /// the level is.
    /// </summary>
    /// <returns>Null if the road shows another block of levels.</returns>
    internal float? GroundOffsetFor(int level)
    {
        if (road.FindLevelButton(level) is not { } button)
            return null;
        // Where the level would stand, the play button covers a treasure below it. So the treasure takes that place.
        return WaitingTreasureBefore(level) is { } treasure
            ? GroundOffsetToShow(treasure, TreasureHeightInView(treasure, button))
            : GroundOffsetToShow(button, LevelHeightInView);
    }

    /// <summary>
    /// Where the foot of the ground must lie so that a button stands at a height of the view: at -800 for a button that
    /// is 1000 above the foot, and is to stand at 200. The ground stops at both ends.
    /// </summary>
    private float GroundOffsetToShow(SceneObject button, float heightInView)
    {
        var groundHeight = groundScale * road.GroundRect!.Size.Y;
        var hiddenHeight = MathF.Truncate(groundHeight - RoadScale.ScreenHeight) + RoomBelow;
        var buttonHeight = groundScale * button.LocalPosition.Y;
        var foot = MathF.Truncate(heightInView - buttonHeight);
        return Math.Clamp(foot, -hiddenHeight, 0);
    }

    /// <summary>At which height of the view a level is to stand.</summary>
    private float LevelHeightInView
    {
        get
        {
            if (OrientationDetector.IsLandscape)
                return RoadScale.ScreenHeight / 2 - RoomBelow;
            // Cut to whole units of the ground.
            var seenHeight = groundScale * MathF.Truncate(RoadScale.ScreenHeight / groundScale);
            return seenHeight / LevelHeightDivisor;
        }
    }

    /// <summary>
    /// At which height of the view a treasure is to stand: that of a level or, in a square window, lower. There the
    /// level above the treasure would be cut off with the player's pin.
    /// </summary>
    private float TreasureHeightInView(SceneObject treasure, SceneObject levelAbove)
    {
        var wayToLevel = groundScale * (levelAbove.LocalPosition.Y - treasure.LocalPosition.Y);
        var highestPlace = RoadScale.ScreenHeight - RoomBelow - RoomForPin - wayToLevel;
        return Math.Min(LevelHeightInView, highestPlace);
    }

    /// <summary>
    /// The level before this one, if it is the last of its land, and the treasure there has not been opened yet. Null
    /// in a wide window, which shows both.
    /// </summary>
    private SceneObject? WaitingTreasureBefore(int level)
    {
        var isFirstOfLand = level % UserProfile.LevelsPerEpisode == 1;
        if (OrientationDetector.IsLandscape || !isFirstOfLand)
            return null;
        var landBefore = level / UserProfile.LevelsPerEpisode;
        return EpisodeRewards.IsClaimable(landBefore) ? road.FindLevelButton(level - 1) : null;
    }
}
