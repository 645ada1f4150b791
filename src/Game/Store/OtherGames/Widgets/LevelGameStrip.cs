namespace Pelloria.Game;

/// <summary>
/// The row of other games for the lower edge of a level, which <see cref="OtherGameStrips"/> puts there.
/// </summary>
public sealed class LevelGameStrip() : FittedGameStrip(iconWidth: 105, roomAtEnds: 40, height: 100)
{
    /// <summary>The row appears as wide as its icons alone. A moment later it gets the room at its ends.</summary>
    protected override float RoomAtFirst => 0;
}
