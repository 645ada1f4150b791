using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Licorice can be swapped, but not matched. A match beside it or a blast breaks it. Some has two layers, and takes two
/// hits. Some wears a coloured shell, and feels only matches of that colour.
/// </summary>
public sealed class Licorices : BoardThing
{
    /// <summary>The figure of a licorice with a shell. Its tag is the colour that breaks it.</summary>
    private const string ShellFigure = "ColorShell";

    /// <summary>The text in which a licorice of two layers remembers how many are left.</summary>
    private const string LayersLeft = "layer";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForUpperLayer = 250,
        PointsForLicorice = 500;

    private readonly OrderTally brokenLicorices = new();

    /// <summary>Licorices with a shell. They also count as broken licorices.</summary>
    private readonly OrderTally brokenShells = new();

    /// <param name="colour">
    /// The colour of a shell, which holds off the matches of all other colours; 0 is no shell. The sweet keeps its own.
    /// </param>
    internal void Make(SceneObject piece, int colour = 0, bool isTwoLayered = false)
    {
        SetPicture(piece, isTwoLayered ? "Licorice2" : "Licorice");
        if (isTwoLayered)
            piece.AddHiddenNumber(LayersLeft, 2);
        if (colour != 0)
            AddShell(piece, colour);
        piece.PreventSweetMatches("Licorice");
        piece.SetKind(PieceKind.Licorice);
        ResetPieceScale(piece);
    }

    private static void AddShell(SceneObject piece, int colour)
    {
        var shell = ReplacePicture(piece, "GamePlay/ColorShell-" + FormatNumber(colour), ShellFigure, Vector3.Zero);
        if (shell != null)
            shell.Tag = FormatNumber(colour);
    }

    /// <summary>A shell holds off the matches of all other colours.</summary>
    private static bool ReactsToColour(SceneObject licorice, int colour)
    {
        var shell = licorice.Find(ShellFigure);
        return shell == null || shell.TagNumber() == colour;
    }

    private void Hit(PieceHit hit)
    {
        var layersLeft = (hit.Piece.GetNumber(LayersLeft) ?? 1) - 1;
        if (layersLeft > 0)
            BreakUpperLayer(hit.Piece, layersLeft);
        else
            Break(hit.Cell, hit.Piece);
    }

    private void BreakUpperLayer(SceneObject licorice, int layersLeft)
    {
        PlaySound(BoardClips.Instance.TwoLayerLicoriceBreak);
        ParticleSpawner.ParticlePool.Spawn("Shell_2layer_break", position: licorice.Position with { Z = -1 });
        SetPicture(licorice, "Licorice");
        licorice.SetNumber(LayersLeft, layersLeft);
        AddPoints(PointsForUpperLayer);
    }

    private void Break(Cell cell, SceneObject licorice)
    {
        brokenLicorices.Count++;
        if (licorice.Find(ShellFigure) != null)
            brokenShells.Count++;
        AddPoints(PointsForLicorice);
        ShowBreaking(licorice, inFront: cell.Tile.Position - Vector3.UnitZ);
        licorice.Name = licorice.PlainName();
        ClearCell(cell, licorice);
    }

    private void ShowBreaking(SceneObject licorice, Vector3 inFront)
    {
        var picture = licorice.Get<Visual>();
        if (picture != null)
            picture.Enabled = false;
        if (licorice.Find(ShellFigure) != null)
            SpawnSplinters(licorice, inFront);
        else
            ParticleSpawner.ParticlePool.Spawn("Shell_break-blue", position: inFront);
        PlaySound(BoardClips.Instance.LicoriceBlast, oncePerStep: true);
    }

    /// <summary>The splinters of a shell stay for a while when the licorice has gone.</summary>
    private void SpawnSplinters(SceneObject licorice, Vector3 place)
    {
        var splinters = licorice.FindPart(ShellFigure + "/Shell_break");
        if (splinters == null)
            return;
        splinters.SetParent(Object);
        splinters.Position = place;
        splinters.SetActive(true);
        Destroy(splinters, 3);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(Swappable | PlainForBlasts | ClearedByAll | BlocksIceBags | HitOnItsCell | HitWithoutStick | RocketObstacle)
        {
            Hit = AtOnce((board, hit) => board.Licorices.Hit(hit)),
            // Licorice is never part of a match. A match beside it hits it as if it were part of that match.
            Reaction = (board, hit) => board.HitAsMatched(hit),
            ReactsTo = (hit, licorice) => ReactsToColour(licorice, hit.Colour),
            Forms = [PlainForm, DoubleForm, ShelledForm],
            Orders =
            [
                new(OrderId.Licorice, "Licorice", board => board.Licorices.brokenLicorices)
                {
                    RocketTargetKind = PieceKind.Licorice,
                    HintTargetKind = PieceKind.Licorice,
                },
                new(OrderId.ShelledLicorice, "Obj-ClrShell", board => board.Licorices.brokenShells)
                {
                    FormId = LevelId.ShelledLicorices,
                },
            ],
        };

    private static ThingForm PlainForm => new(LevelId.Licorice, "Licorice", at => at.Board.Licorices.Make(at.Piece))
    {
        FromTop =
        [
            FromTopKind.Group(FromTopId.Licorice),
            FromTopKind.Several(FromTopId.LicoriceByMatches),
        ],
    };

    private static ThingForm DoubleForm =>
        new(LevelId.DoubleLicorice, "Licorice2", at => at.Board.Licorices.Make(at.Piece, isTwoLayered: true))
        {
            NumberOnWrittenBoards = 2,
            FromTop =
            [
                FromTopKind.One(FromTopId.DoubleLicorice),
                FromTopKind.Several(FromTopId.SeveralDoubleLicorices),
                FromTopKind.Several(FromTopId.DoubleLicoriceByMatches),
            ],
        };

    private static ThingForm ShelledForm =>
        new(LevelId.ShelledLicorices, "ColorShell-{c}", at => at.Board.Licorices.Make(at.Piece, at.Colour))
        {
            HasColours = true,
            FromTop = [FromTopKind.Group(FromTopId.ShelledLicorices)],
        };
}
