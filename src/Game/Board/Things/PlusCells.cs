using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Plus cells show two arrows and hold no sweets: these fall through. The first plain sweet that falls through one in a
/// move turns into a special, which blasts in the form of a plus.
/// </summary>
public sealed class PlusCells : ThingOnBoard
{
    private const string UpperArrowBlast = "plus_blast_top",
        LowerArrowBlast = "plus_blast_bottom";

    internal readonly List<Cell> ArrowCells = [];

    /// <summary>Arrows that have made their special in this move.</summary>
    [UntilNextMove]
    private List<Cell> usedArrowCells = [];

    /// <summary>
    /// Templates of effects above and below the arrows, which start to play as a sweet falls through.
    /// </summary>
    private static readonly (string Name, Vector3 Place, float Angle)[] ArrowEffects =
    [
        ("glow-for-power", new(-0.01f, 0.66f, -0.01f), 0),
        ("glow-for-power (bottom)", new(-0.01f, -0.59f, -0.01f), 0),
        ("plus_smoke (bottom)", new(0.01f, -0.31f, -0.01f), 0),
        ("plus_smoke(top)", new(0.01f, 0.61f, -0.01f), 180),
        (LowerArrowBlast, new(0.01f, -0.57f, -1), 0),
        (UpperArrowBlast, new(0.01f, 0.43f, -1), 0),
    ];

    /// <summary>Turns a cell of the new board into arrows.</summary>
    internal void LayArrows(Cell cell)
    {
        ShowArrow(cell.Cover, "PlusArrowBlock1");
        ShowArrow(cell.Jelly, "PlusArrowBlock2");
        AddEffects(cell.Tile);
        AddGround(cell.Tile);
        if (cell.Piece != null)
            ShowPicture(cell.Piece, isShown: false);

        // Sweets fall through holes, and so through arrows.
        cell.Code = CellCode.Hole;
        ArrowCells.Add(cell);
        LoadSoundSet("PlusGenSounds");
    }

    private static void ShowArrow(BoardSprite? layer, string picture)
    {
        if (layer != null)
            layer.Color = Color.White;
        ShowLayer(layer, picture);
    }

    private static void AddEffects(SceneObject tile)
    {
        foreach (var (name, place, angle) in ArrowEffects)
        {
            var part = AddPart(tile, "Particles/Prefabs/PlusParticles/" + name, name, place);
            if (part != null)
                part.LocalAngle = angle;
        }
    }

    /// <summary>The cell looks like the others, though holes have no ground.</summary>
    private static void AddGround(SceneObject tile)
    {
        var ground = AddPart(tile, "Prefabs/GamePlay/BgBox", Cell.TilePicture, new Vector3(0, 0, -0.002f));
        if (ground == null)
            return;
        ground.LocalScale = new Vector3(1.045f, 1.045f, 1);
        SetPicture(ground, "bgBox1");
    }

    /// <summary>Called for each piece that begins to fall. It is changed as it passes arrows on its way.</summary>
    /// <param name="target">Where it will land.</param>
    internal IEnumerator<Wait> FollowFall(SceneObject piece, Cell? target)
    {
        if (target is null || ArrowCells.Count == 0)
            yield break;
        var holder = Grid.FindCell(piece);
        foreach (var arrows in ArrowCells.FindAll(IsAhead))
        {
            // Wait until it has fallen as deep as the arrows.
            while (piece != null && piece.Position.Y >= arrows.Tile.Position.Y)
                yield return Wait.Frame;
            yield return StartRoutine(MakeWrapperPlus(piece, arrows));
        }

        bool IsAhead(Cell arrows)
        {
            var isAboveTarget = arrows.Column == target.Column && arrows.Row < target.Row;
            // The grid may have the piece on a lower cell already, while it is still seen above the arrows.
            var isAboveStart = holder is not null && arrows.Row < holder.Row;
            var hasPassed = isAboveStart && piece.Position.Y < arrows.Tile.Position.Y;
            return isAboveTarget && !hasPassed;
        }
    }

    /// <summary>
    /// The first plain sweet that passes arrows in a move becomes a special. Other pieces pass unchanged.
    /// </summary>
    private IEnumerator<Wait> MakeWrapperPlus(SceneObject? piece, Cell arrows)
    {
        if (piece == null || !piece.IsKind(PieceKind.Sweet))
            yield break;
        if (Grid.FindCell(piece) is not { } cell || !usedArrowCells.AddOnce(arrows))
            yield break;

        arrows.Tile.ShowPart(UpperArrowBlast, true);
        arrows.Tile.ShowPart(LowerArrowBlast, true);
        StartClip(BoardClips.Instance.ArrowsBlast);
        ShowPicture(piece);
        piece.Name = PieceNames.SweetName(piece.Colour());
        yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, SpecialType.WrapperPlus));
    }
}
