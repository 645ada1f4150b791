namespace Pelloria.Game;

/// <summary>A big worm in the level editor. It covers two cells by two and may sit in a cage.</summary>
public sealed class BigWormSettings : LargeObject
{
    internal static readonly string Weak = TypedText.Text(BigWorms.FewHearts),
        Strong = TypedText.Text(2 * BigWorms.FewHearts);

    /// <summary>Hits that it takes: <see cref="Weak"/> or <see cref="Strong"/>.</summary>
    public string Health = Weak;

    /// <summary>Whether its cage is open at the start. Only asked where there are cages.</summary>
    public bool IsOpen;

    /// <summary>Files may have other numbers, too. The game has only two kinds of worms for them.</summary>
    internal bool IsStrong => Health.ToIntOrDefault(0) > Weak.ToIntOrDefault(0);

    internal override (int Row, int Column)[] Cells => CellShapes.RectangleShape(2, 2);

    internal override void Show(LargeObjectView view) =>
        view.SpawnInMiddle(IsStrong ? "Pink_BigWorm_8" : "Pink_BigWorm_4");
}
