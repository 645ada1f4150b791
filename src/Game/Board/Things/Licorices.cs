using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Licorice of one or two layers, some with a shell that only its own colour breaks.</summary>
public sealed class Licorices : ThingOnBoard
{
    internal static Thing Row => new(Swappable | PlainForBlasts | Taken | BlocksIceBags | HitOnItsCell
        | HitWithoutStick | RocketObstacle)
    {
        Hit = AtOnce((board, hit) => board.Licorices.Hit(hit)),
        HitBeside = (board, hit) => board.DestroyAsMatched(hit),
        ReactsTo = (hit, licorice) => ShellColour(licorice) is not (>= 1 and <= 7 and var shell) || shell == hit.Colour,
        Forms =
        [
            new(LevelId.Licorice, "Licorice", at => at.Board.Licorices.GenerateObjectBreak(at.Candy))
            {
                FromTop =
                [
                    FromTopKind.One(FromTopId.Licorice) with { Pieces = FromTopKind.Counter.Second, PieceCode = FromTopKind.LicoricePiece },
                    FromTopKind.Often(FromTopId.LicoriceByMatches) with
                    {
                        ByMatches = new(board => ref board.Licorices.shellAutoMatchCount, board => ref board.Licorices.isShellAdded),
                    },
                ],
            },
            new(LevelId.DoubleLicorice, "Licorice2", at => at.Board.Licorices.GenerateObjectBreak(at.Candy, isTwoLayered: true))
            {
                Written = 2,
                FromTop =
                [
                    FromTopKind.One(FromTopId.DoubleLicorice),
                    FromTopKind.Often(FromTopId.DoubleLicorices),
                    FromTopKind.Often(FromTopId.DoubleLicoriceByMatches) with
                    {
                        ByMatches = new(board => ref board.Licorices.twoLayeredShellAutoMatchCount, board => ref board.Licorices.isTwoLayeredShellAdded),
                    },
                ],
            },
            new(LevelId.ShelledLicorices, "ColorShell-{c}", at => at.Board.Licorices.GenerateObjectBreak(at.Candy, at.Colour))
            {
                HasColours = true,
                FromTop = [FromTopKind.One(FromTopId.ShelledLicorices) with { Pieces = FromTopKind.Counter.Second }],
            },
        ],
        Orders =
        [
            new(OrderId.Licorice, "Licorice", board => ref board.Licorices.ObjectBreakCounter, board => ref board.Licorices.objBreakTxt)
            {
                RocketsSeek = ObjectKind.Licorice,
                HintsSeek = ObjectKind.Licorice,
            },
            new(OrderId.ColourShell, "Obj-ClrShell", board => ref board.Licorices.ColodShellCounter, board => ref board.Licorices.ClrShellTxt)
            {
                Asks = LevelId.ShelledLicorices,
            },
        ],
    };

    /// <summary>Matches of one move after which one comes from the top.</summary>
    private int shellAutoMatchCount, twoLayeredShellAutoMatchCount;

    [UntilNextMove]
    private bool isShellAdded, isTwoLayeredShellAdded;

    /// <summary>All that were destroyed, and those with a shell.</summary>
    public int ObjectBreakCounter, ColodShellCounter;

    public TextView? objBreakTxt;
    private TextView? ClrShellTxt;

    /// <param name="colorId">The colour of a shell that only this colour breaks; 0 is no shell. The sweet keeps its own.</param>
    internal void GenerateObjectBreak(SceneObject Candy, int colorId = 0, bool isTwoLayered = false)
    {
        SetPicture(Candy, isTwoLayered ? "Licorice2" : "Licorice");
        if (isTwoLayered) Remember(Candy, "layer", 2);
        if (colorId != 0)
        {
            var shell = Dress(Candy, "GamePlay/ColorShell-" + Digits(colorId), "ColorShell", Vector3.Zero);
            if (shell != null) shell.Tag = Digits(colorId);
        }

        Candy.Name += ",Licorice";
        Candy.SetKind(ObjectKind.Licorice);
        setCandyScale(Candy);
    }

    /// <summary>The colour that breaks a shell; 0 for any.</summary>
    private static int ShellColour(SceneObject licorice)
    {
        var shell = licorice.Find("ColorShell");
        return shell == null ? 0 : shell.TagNumber();
    }

    private void Hit(ObjectHit hit)
    {
        switch (hit.Candy.CountOf("layer"))
        {
            case null:
                destroyLicorice(hit.Cell, hit.Candy, false);
                break;
            case 1:
                destroyLicorice(hit.Cell, hit.Candy, true);
                break;
            case 2:
                StartClip(GamePlaySounds.instance.TwoLayerShellBreakingSound);
                ParticleSpawner.ParticlePool.Spawn("Shell_2layer_break", position: hit.Candy.Position with { Z = -1 });
                SetPicture(hit.Candy, "Licorice");
                hit.Candy.SetCount("layer", 1);
                AddPoints(250, hit.Cell);
                break;
        }
    }

    /// <summary>Removes a licorice; the last of two layers never breaks like a coloured shell.</summary>
    private void destroyLicorice(BlockManager b, SceneObject _Candy, bool isLayered)
    {
        ObjectBreakCounter++;
        Board.Sweets.UpdateCandyCounter(b, false);
        Board.Sweets.UpdateNewCandyCounter(b);
        _Candy.Name = _Candy.PlainName();
        var picture = _Candy.Get<Visual>();
        if (picture != null) picture.Enabled = false;
        AddPoints(500, b);

        var place = b._Block.Position with { Z = b._Block.Position.Z - 1 };
        if (!isLayered && _Candy.Find("ColorShell") != null)
        {
            ColodShellCounter++;
            var splinters = _Candy.Part("ColorShell/Shell_break");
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

        StartClip(GamePlaySounds.instance.shellBlastSound, limit: true);
        ClearCell(b, _Candy);
    }
}
