using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Licorice of one or two layers, some with a shell that only its own colour breaks.</summary>
public sealed class Licorices : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | PlainForBlasts | Taken | BlocksIceBags | HitOnItsCell
        | HitWithoutStick | RocketObstacle)
    {
        Hit = AtOnce((board, hit) => board.Licorices.Hit(hit)),
        HitBeside = (board, hit) => board.HitAsMatched(hit),
        ReactsTo = (hit, licorice) => ShellColour(licorice) is not (>= 1 and <= 7 and var shell) || shell == hit.Colour,
        Forms =
        [
            new(LevelId.Licorice, "Licorice", at => at.Board.Licorices.Make(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.One(FromTopId.Licorice) with { PieceCounts = FromTopKind.CountList.Second, PieceCode = FromTopKind.LicoricePiece },
                    FromTopKind.Often(FromTopId.LicoriceByMatches) with
                    {
                        ByMatches = new(board => ref board.Licorices.matchesUntilLicorice, board => ref board.Licorices.isLicoriceDue),
                    },
                ],
            },
            new(LevelId.DoubleLicorice, "Licorice2", at => at.Board.Licorices.Make(at.Piece, isTwoLayered: true))
            {
                Written = 2,
                FromTop =
                [
                    FromTopKind.One(FromTopId.DoubleLicorice),
                    FromTopKind.Often(FromTopId.DoubleLicorices),
                    FromTopKind.Often(FromTopId.DoubleLicoriceByMatches) with
                    {
                        ByMatches = new(board => ref board.Licorices.matchesUntilDoubleLicorice, board => ref board.Licorices.isDoubleLicoriceDue),
                    },
                ],
            },
            new(LevelId.ShelledLicorices, "ColorShell-{c}", at => at.Board.Licorices.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                FromTop = [FromTopKind.One(FromTopId.ShelledLicorices) with { PieceCounts = FromTopKind.CountList.Second }],
            },
        ],
        Orders =
        [
            new(OrderId.Licorice, "Licorice", board => ref board.Licorices.LicoriceCount, board => ref board.Licorices.LicoriceText)
            {
                RocketsSeek = PieceKind.Licorice,
                HintsSeek = PieceKind.Licorice,
            },
            new(OrderId.ShelledLicorice, "Obj-ClrShell", board => ref board.Licorices.ShelledLicoriceCount, board => ref board.Licorices.shelledLicoriceText)
            {
                Asks = LevelId.ShelledLicorices,
            },
        ],
    };

    /// <summary>Matches of one move after which one comes from the top.</summary>
    private int matchesUntilLicorice, matchesUntilDoubleLicorice;

    [UntilNextMove]
    private bool isLicoriceDue, isDoubleLicoriceDue;

    /// <summary>All that were destroyed, and those with a shell.</summary>
    public int LicoriceCount, ShelledLicoriceCount;

    public TextView? LicoriceText;
    private TextView? shelledLicoriceText;

    /// <param name="colour">The colour of a shell that only this colour breaks; 0 is no shell. The sweet keeps its own.</param>
    internal void Make(SceneObject piece, int colour = 0, bool isTwoLayered = false)
    {
        SetPicture(piece, isTwoLayered ? "Licorice2" : "Licorice");
        if (isTwoLayered) Remember(piece, "layer", 2);
        if (colour != 0)
        {
            var shell = Dress(piece, "GamePlay/ColorShell-" + Digits(colour), "ColorShell", Vector3.Zero);
            if (shell != null) shell.Tag = Digits(colour);
        }

        piece.Name += ",Licorice";
        piece.SetKind(PieceKind.Licorice);
        ResetPieceScale(piece);
    }

    /// <summary>The colour that breaks a shell; 0 for any.</summary>
    private static int ShellColour(SceneObject licorice)
    {
        var shell = licorice.Find("ColorShell");
        return shell == null ? 0 : shell.TagNumber();
    }

    private void Hit(PieceHit hit)
    {
        switch (hit.Piece.CountOf("layer"))
        {
            case null:
                Break(hit.Cell, hit.Piece, false);
                break;
            case 1:
                Break(hit.Cell, hit.Piece, true);
                break;
            case 2:
                StartClip(BoardClips.Instance.TwoLayerLicoriceBreak);
                ParticleSpawner.ParticlePool.Spawn("Shell_2layer_break", position: hit.Piece.Position with { Z = -1 });
                SetPicture(hit.Piece, "Licorice");
                hit.Piece.SetCount("layer", 1);
                AddPoints(250);
                break;
        }
    }

    /// <summary>Removes a licorice; the last of two layers never breaks like a coloured shell.</summary>
    private void Break(Cell cell, SceneObject piece, bool isLayered)
    {
        LicoriceCount++;
        Board.Sweets.CountCleared(cell, false);
        Board.Sweets.CountLanded(cell);
        piece.Name = piece.PlainName();
        var picture = piece.Get<Visual>();
        if (picture != null) picture.Enabled = false;
        AddPoints(500);

        var place = cell.Tile.Position with { Z = cell.Tile.Position.Z - 1 };
        if (!isLayered && piece.Find("ColorShell") != null)
        {
            ShelledLicoriceCount++;
            var splinters = piece.Part("ColorShell/Shell_break");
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
