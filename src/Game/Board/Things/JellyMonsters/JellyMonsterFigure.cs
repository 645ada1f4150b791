using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Names of the figures of <see cref="JellyMonsters"/>, and how they move.</summary>
internal static class JellyMonsterFigure
{
    /// <summary>The figure, below the sweet that has become a monster.</summary>
    internal const string Name = "MovingObject";

    /// <summary>Movements that a figure knows.</summary>
    internal const string Walk = "move",
        Laugh = "laugh",
        LongLaugh = "longLaugh",
        Hit = "hit";

    internal static string TemplateOf(SceneObject monster, bool goesDown) =>
        (goesDown ? "jelly_monster_" : "jelly_monster_fly_") + FormatNumber(monster.Colour());

    /// <param name="movement">Such as <see cref="Walk"/>.</param>
    internal static void Animate(SceneObject? figure, bool goesDown, string movement)
    {
        // Templates call the part that moves "parent" in monsters that walk, and "body-blue" in those that fly.
        var movingPart = goesDown ? "parent" : "body-blue";
        TriggerAnimation(figure, movingPart, movement);
    }
}
