namespace Pelloria.Game;

/// <summary>The row of other games under a level that is being played.</summary>
public sealed class LevelGameStrip()
    : FittedGameStrip(RedirectToStorePopup.OverLevel, iconWidth: 105, roomAtEnds: 40, height: 100)
{
    protected override float RoomAtFirst => 0;
}
