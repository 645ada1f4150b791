namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Where a <see cref="Thing"/> belongs on a board.</summary>
public enum Part
{
    /// <summary>Behind the wall, where it has to be reached.</summary>
    Room,

    /// <summary>In the field, most often in a single row.</summary>
    Field,

    /// <summary>It is what walls are made of.</summary>
    Wall,

    /// <summary>It lies under or over many sweets.</summary>
    Layer,

    /// <summary>It covers several cells, and needs room for all of them.</summary>
    Large,

    /// <summary>It comes down through a whole column.</summary>
    Column,

    /// <summary>Nowhere: the player has to collect or to make it.</summary>
    Goal,

    /// <summary>A help or a hindrance that finds its own place.</summary>
    Tool,
}
