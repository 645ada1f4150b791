namespace Pelloria.Game;

/// <summary>
/// Reads the sticks. Each lies between two neighbouring cells, whose sweets can't be swapped while it is there.
/// </summary>
public partial class LevelReader
{
    private void PlaceSticks()
    {
        foreach (var stick in document.Descendants("Stick"))
        {
            var first = CellAt("Stick", stick.Int("Block1Row"), stick.Int("Block1Col"));
            var second = CellAt("Stick", stick.Int("Block2Row"), stick.Int("Block2Col"));
            var isBreakable = stick.Bool("IsBreakable");
            var hits = isBreakable ? Math.Max(stick.Int("Count", 1), 1) : 1;
            Board.Sticks.Add(new Stick(first, second, isBreakable, Level.BoardRoot, hits));
        }

        foreach (var stick in Board.Sticks.All)
            Board.Sticks.PlaceStick(stick);
    }
}
