namespace Pelloria.Game;

/// <summary>
/// Rocket boxes in the level editor. When they have been hit often enough, they paint a line of sweets in their colour,
/// in one direction.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>For each box, how many hits it takes until it paints: "5,3".</summary>
    public string RocketBoxHits = "";

    /// <summary>
    /// For the first thirty boxes of the board. The game gives all further ones the direction of the last.
    /// </summary>
    public readonly List<RocketDirection> RocketBoxDirections = Repeated(RocketDirection.NotChosen, count: 30);
}

/// <summary>With the numbers that documents have for them.</summary>
public enum RocketDirection
{
    NotChosen = 0,
    Up = 1,
    Right = 2,
    Down = 3,
    Left = 4,
}
