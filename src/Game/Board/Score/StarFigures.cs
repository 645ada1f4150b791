using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The figures of a new star over the board, and what shines around them. They are parts of the panel of moves and
/// goals, each with a template of its name in content/templates/GamePlay.
/// </summary>
internal static class StarFigures
{
    internal const string Plain = "star-active",
        Tournament = "star-active-2",
        Glow = "star_levelComplete",
        Sparkle = "star_spacks";

    /// <summary>What may still be on its way when the level is left.</summary>
    internal static readonly string[] All = [Tournament, Plain, Sparkle, Glow];

    /// <summary>A figure is made from the template of its name when it is first needed, and stays.</summary>
    internal static SceneObject? FindOrMake(SceneObject panel, string name)
    {
        var figure = panel.Find(name);
        if (figure != null)
            return figure;
        figure = Templates.Load("GamePlay/" + name)?.Spawn(panel, active: false);
        if (figure != null)
            figure.Name = name;
        return figure;
    }

    /// <summary>For stars that fly: the last one has faded.</summary>
    internal static SceneObject? Recreate(SceneObject panel, string name)
    {
        panel.RemovePart(name);
        return FindOrMake(panel, name);
    }
}
