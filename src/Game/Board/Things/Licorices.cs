using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Licorice can be swapped, but not matched. A match beside it or a blast breaks it. Some has two layers, and takes two
/// hits. Some wears a coloured shell, and feels only matches of that colour.
/// </summary>
public sealed class Licorices : ThingOnBoard
{
    internal static ThingRules Row =>
        new(Swappable | PlainForBlasts | Taken | BlocksIceBags | HitOnItsCell | HitWithoutStick | RocketObstacle)
        {
            Hit = AtOnce((board, hit) => board.Licorices.Hit(hit)),
            HitBeside = (board, hit) => board.HitAsMatched(hit),
            ReactsTo = (hit, licorice) => ShellColour(licorice) is var shell && (shell == 0 || shell == hit.Colour),
            Forms =
            [
                new(LevelId.Licorice, "Licorice", at => at.Board.Licorices.Make(at.Piece))
                {
                    FromTop =
                    [
                        FromTopKind.One(FromTopId.Licorice) with
                        {
                            PieceCounts = FromTopKind.CountList.Second,
                        },
                        FromTopKind.Often(FromTopId.LicoriceByMatches) with
                        {
                            ByMatches = new(
                                board => ref board.Licorices.matchesUntilLicorice,
                                board => ref board.Licorices.isLicoriceDue
                            ),
                        },
                    ],
                },
                new(LevelId.DoubleLicorice, "Licorice2", at => at.Board.Licorices.Make(at.Piece, isTwoLayered: true))
                {
                    WrittenCount = 2,
                    FromTop =
                    [
                        FromTopKind.One(FromTopId.DoubleLicorice),
                        FromTopKind.Often(FromTopId.SeveralDoubleLicorices),
                        FromTopKind.Often(FromTopId.DoubleLicoriceByMatches) with
                        {
                            ByMatches = new(
                                board => ref board.Licorices.matchesUntilDoubleLicorice,
                                board => ref board.Licorices.isDoubleLicoriceDue
                            ),
                        },
                    ],
                },
                new(LevelId.ShelledLicorices, "ColorShell-{c}", at => at.Board.Licorices.Make(at.Piece, at.Colour))
                {
                    HasColours = true,
                    FromTop =
                    [
                        FromTopKind.One(FromTopId.ShelledLicorices) with
                        {
                            PieceCounts = FromTopKind.CountList.Second,
                        },
                    ],
                },
            ],
            Orders =
            [
                new(
                    OrderId.Licorice,
                    "Licorice",
                    board => ref board.Licorices.brokenLicorices,
                    board => ref board.Licorices.licoriceText
                )
                {
                    RocketsSeek = PieceKind.Licorice,
                    HintsSeek = PieceKind.Licorice,
                },
                new(
                    OrderId.ShelledLicorice,
                    "Obj-ClrShell",
                    board => ref board.Licorices.brokenShells,
                    board => ref board.Licorices.shelledLicoriceText
                )
                {
                    Asks = LevelId.ShelledLicorices,
                },
            ],
        };

    /// <summary>The figure of a licorice with a shell. Its tag is the colour that breaks it.</summary>
    private const string Shell = "ColorShell";

    /// <summary>The text in which a licorice of two layers remembers how many are left.</summary>
    private const string Layers = "layer";

    /// <summary>
    /// Matches in one move after which a licorice comes from the top; 0 is never. <see cref="FromTop"/> reads and
    /// counts them.
    /// </summary>
    private int matchesUntilLicorice,
        matchesUntilDoubleLicorice;

    [UntilNextMove]
    private bool isLicoriceDue,
        isDoubleLicoriceDue;

    /// <summary>Any licorice, and those with a shell.</summary>
    private int brokenLicorices,
        brokenShells;

    private TextView? licoriceText,
        shelledLicoriceText;

    /// <param name="colour">The colour of a shell that only this colour breaks; 0 is no shell. The sweet keeps its
    /// own.</param>
    internal void Make(SceneObject piece, int colour = 0, bool isTwoLayered = false)
    {
        SetPicture(piece, isTwoLayered ? "Licorice2" : "Licorice");
        if (isTwoLayered)
            Remember(piece, Layers, 2);
        if (colour != 0)
        {
            var shell = Dress(piece, "GamePlay/ColorShell-" + Digits(colour), Shell, Vector3.Zero);
            if (shell != null)
                shell.Tag = Digits(colour);
        }

        piece.Name += ",Licorice";
        piece.SetKind(PieceKind.Licorice);
        ResetPieceScale(piece);
    }

    /// <summary>0 for a licorice without a shell.</summary>
    private static int ShellColour(SceneObject licorice)
    {
        var shell = licorice.Find(Shell);
        return shell == null ? 0 : shell.TagNumber();
    }

    private void Hit(PieceHit hit)
    {
        if (hit.Piece.CountOf(Layers) == 2)
            BreakUpperLayer(hit.Piece);
        else
            Break(hit.Cell, hit.Piece);
    }

    private void BreakUpperLayer(SceneObject licorice)
    {
        StartClip(BoardClips.Instance.TwoLayerLicoriceBreak);
        ParticleSpawner.ParticlePool.Spawn("Shell_2layer_break", position: licorice.Position with { Z = -1 });
        SetPicture(licorice, "Licorice");
        licorice.SetCount(Layers, 1);
        AddPoints(250);
    }

    private void Break(Cell cell, SceneObject piece)
    {
        brokenLicorices++;
        piece.Name = piece.PlainName();
        var picture = piece.Get<Visual>();
        if (picture != null)
            picture.Enabled = false;
        AddPoints(500);

        var place = cell.Tile.Position with { Z = cell.Tile.Position.Z - 1 };
        if (piece.Find(Shell) != null)
        {
            brokenShells++;
            var splinters = piece.Part(Shell + "/Shell_break");
            if (splinters != null)
            {
                splinters.SetParent(Object);
                splinters.Position = place;
                splinters.SetActive(true);
                Destroy(splinters, 3);
            }
        }
        else
        {
            ParticleSpawner.ParticlePool.Spawn("Shell_break-blue", position: place);
        }

        StartClip(BoardClips.Instance.LicoriceBlast, limit: true);
        ClearCell(cell, piece);
    }
}
