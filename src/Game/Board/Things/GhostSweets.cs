using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ghosts are pieces for the tournament that counts them (<see cref="GhostCounts"/>). <see cref="GhostArrivals"/> says
/// when one enters. They match only with each other. A special that is made of ghosts wears their costume. The names of
/// some pictures and effects come from earlier seasons, such as Christmas and Easter.
/// </summary>
public sealed class GhostSweets : ThingOnBoard
{
    internal static ThingRules Rules => new(Sweet | TakenByBlasts | ClearedByTwoBombs | Counted)
    {
        Hit = Clears((board, hit) => board.GhostSweets.Collect(hit)),
        Forms = [new(ThingForm.NotInRows, "", at => at.Board.GhostSweets.Make(at.Piece))],
    };

    /// <summary>
    /// The figure of a ghost, below its piece. A stripe that is made of ghosts keeps it as its costume, by which
    /// effects and sounds know that they have to be others.
    /// </summary>
    public const string Ghost = "ghost";

    /// <summary>The same for a wrapper. In this edition wrappers wear no costume.</summary>
    public const string WrapperGhost = "soda idle_ghost";

    /// <summary>Parts of a ghost: what it carries, and the picture that a special shows instead.</summary>
    private const string Goodies = "Christmas_objects",
        Picture = "img";

    private const int LookCount = 5;

    /// <summary>
    /// What the ghosts of this level look like: 1 to 5. It outlives the board, for each level takes the next look.
    /// </summary>
    internal static int Look { get; private set; }

    /// <summary>Each level that is read has other ghosts than the one before.</summary>
    internal static void ChangeLook() => Look = Look < LookCount ? Look + 1 : 1;

    public void Make(SceneObject piece)
    {
        var ghost = Dress(piece, "GamePlay/ghost", Ghost, Vector3.Zero);
        if (ghost != null)
        {
            ghost.ShowPart(Picture, false);
            WobbleGoodies(ghost);
        }

        piece.Name = NameOfFirstColour(",ghost");
        piece.SetKind(PieceKind.Ghost);
        SweetBadge.OutlineColourless(piece);
        SweetBadge.Remove(piece);
        ResetPieceScale(piece);
    }

    private static void WobbleGoodies(SceneObject ghost)
    {
        var part = ghost.Find(Goodies);
        var goodies = part == null ? null : part.Get<GoodiesWobble>();
        if (goodies == null)
            return;
        goodies.SetGoodies(Look);
        goodies.StartWobbling();
    }

    /// <summary>
    /// A ghost has become a special. In its costume it shows the picture of that instead of its goodies.
    /// </summary>
    internal static void DressUp(SceneObject piece, string picture)
    {
        var ghost = piece.Find(Ghost);
        if (ghost == null)
            return;
        ghost.ShowPart(Goodies, false);
        var image = ghost.Find(Picture);
        if (image == null)
            return;
        image.SetActive(true);
        SetPicture(image, picture);
        image.LocalPosition = image.LocalAngles = Vector3.Zero;
    }

    // ---- Collected ----

    private void Collect(PieceHit hit)
    {
        // Gathered ghosts have been shown and heard as they gathered.
        if (!Board.GatheredSweets.WasGathered(hit.Cell))
        {
            ShowTrailOf(hit.Piece);
            if (LevelScreen.Instance != null && LevelScreen.Instance.IsPowerInUse)
                Board.GhostCounts.Show(hit.Cell.Tile.Position, 1);
            PlayCollectionSound();
        }

        Board.GhostCounts.CountOne();
    }

    /// <summary>A matched ghost flies into the special that its match makes.</summary>
    internal static void SendInto(Cell from, Cell to)
    {
        var shown = from.Piece!.Find(Ghost);
        if (shown != null)
            Destroy(shown);
        var pool = GhostParticleSpawner.ParticlePool;
        if (pool.Spawn("ghost", position: from.Tile.Position - new Vector3(0, 0, 0.1f)) is { } ghost)
            GatheringFlight.Start(ghost, to, pool);
    }

    /// <summary>The ghosts of a match gather in this one.</summary>
    internal void CelebrateGathering(SceneObject piece)
    {
        ShowTrailOf(piece);
        PlayCollectionSound();
    }

    private static void ShowTrailOf(SceneObject piece)
    {
        if (!HasChild(piece, Ghost))
            return;
        var place = piece.Position with { Z = -1 };
        GhostParticleSpawner.ParticlePool.Spawn("Easter_trail_" + Digits(Look), position: place);
    }

    private void PlayCollectionSound() => StartClipOnce(BoardClips.Instance.EasterGoodiesCollect, limit: true);
}
