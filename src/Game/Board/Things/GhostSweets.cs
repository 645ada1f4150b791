using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ghosts: the costume of sweets and specials on feast days.</summary>
public sealed class GhostSweets : ThingOnBoard
{
    internal static Thing Row => new(Sweet | TakenByBlasts | ClearedByTwoBombs | Counted)
    {
        Hit = Clears((board, hit) => board.GhostSweets.Collect(hit)),
        Forms = [new(Form.NotInRows, "", at => at.Board.GhostSweets.GenerateGhostCandy(at.Candy))],
    };

    /// <summary>Whether they come on this board, and whether their number is shown.</summary>
    private bool isThemeAvailable, ShowGhostTournamentParticle;

    /// <summary>With the next sweets from the top.</summary>
    private int ghostsToGenerate;

    [PerStep]
    private bool ghostSoundPlayed;

    /// <summary>Whether their tournament counts what happens on this board.</summary>
    /// <summary>Says whether the tournament counts the ghosts of this board, and shows them.</summary>
    internal void SetCounted(bool isCounted) => isThemeAvailable = ShowGhostTournamentParticle = isCounted;

    /// <summary>Decides whether one comes with the next move; the refill dresses the first plain candy that falls in.</summary>
    public void setGhostToGenerate()
    {
        if (!isThemeAvailable) return;
        var interval = FirebaseController.Instance.remoteConfig.ghost_from_top_move_count;
        ghostsToGenerate = interval != 0 && (MovesMade + 1) % interval == 0 ? 1 : 0;
    }

    /// <summary>The next plain sweet from the top is one.</summary>
    internal bool TakeNext() => isThemeAvailable && ghostsToGenerate > 0 && ghostsToGenerate-- > 0;

    public void GenerateGhostCandy(SceneObject Candy)
    {
        var ghost = Dress(Candy, "GamePlay/ghost", BoardObject.Ghost, Vector3.Zero);
        if (ghost != null)
        {
            ghost.Tag = Digits(goodiesId);
            ghost.ShowPart("img", false);
            var goodies = ghost.Find("Christmas_objects") is var part && part != null ? part.Get<christmasObjects>() : null;
            if (goodies != null)
            {
                goodies.SetChristmasGoodies(goodiesId);
                goodies.CallShakeAnim();
            }
        }

        Candy.Name = NameOfFirstColour(",ghost");
        Candy.SetKind(ObjectKind.Ghost);
        SetBadgeOutline(Candy);
        Board.disableBadge(Candy);
        setCandyScale(Candy);
    }

    /// <summary>Shows every plain candy in its natural size once the board has come in.</summary>
    internal void EnableGhostCandies()
    {
        if (!Board.boardMoveAnimDone) return;
        foreach (var cell in Grid)
        {
            if (!HoldsKind(cell, ObjectKind.Candy) || !(cell.IsPlayable || CellCode.IsWired(cell._BlockType))) continue;
            ShowPicture(cell._Candy!);
            if (cell.IsPlayable) cell._Candy!.LocalScale = Vector3.One;
        }
    }

    internal static void DressUp(SceneObject candy, string picture)
    {
        var ghost = candy.Find(BoardObject.Ghost);
        if (ghost == null) return;
        ghost.ShowPart("Christmas_objects", false);
        var image = ghost.Find("img");
        if (image == null) return;
        image.SetActive(true);
        SetPicture(image, picture);
        image.LocalPosition = image.LocalAngles = Vector3.Zero;
    }

    // ---- Collected ----

    private void Collect(ObjectHit hit)
    {
        if (!Board.MatchResolver.collectedToOneBlocks.Contains(hit.Cell))
        {
            var ghost = hit.Candy.Find(BoardObject.Ghost);
            var goodies = ghost == null ? "" : ghost.Tag;
            if (ghost != null)
                GhostParticleSpawner.ParticlePool.Spawn("Easter_trail_" + goodies, position: hit.Candy.Position with { Z = -1 });
            if (GamePlayUI.instance != null && GamePlayUI.instance.isPowerInUse) SetGhostParticle(hit.Cell._Block.Position, 1);
            ghostSounds(goodies);
        }

        Count();
    }

    internal void Count()
    {
        if (ShowGhostTournamentParticle) Board.EventCounts.ProcessSeasonTournamentCounter();
    }

    internal static void Send(BlockManager from, BlockManager to)
    {
        var shown = from._Candy!.Find(BoardObject.Ghost);
        if (shown != null) Destroy(shown);
        var pool = GhostParticleSpawner.ParticlePool;
        if (pool.Spawn("ghost", position: from._Block.Position - new Vector3(0, 0, 0.1f)) is { } ghost) Gather(ghost, to, pool);
    }

    internal void ShowTrail(SceneObject ghost)
    {
        var goodie = ghost.Find(BoardObject.Ghost);
        if (goodie != null)
            GhostParticleSpawner.ParticlePool.Spawn("Easter_trail_" + goodie.Tag, position: ghost.Position with { Z = -1 });
        ghostSounds(goodie != null ? goodie.Tag : "");
    }

    /// <summary>Heard once in a cascade step, however many are collected.</summary>
    private void ghostSounds(string goodiesTag)
    {
        if (ghostSoundPlayed) return;
        ghostSoundPlayed = true;
        StartClip(GamePlaySounds.instance.easter_goodies_collection, limit: true);
    }

    // ---- The number that is shown ----

    public bool ShowsCounts => ShowGhostTournamentParticle;

    public void ShowCounts(bool isOn) => ShowGhostTournamentParticle = isOn;

    /// <summary>The pop-up of a match of ghosts alone.</summary>
    public void checkForCountAnimOnGhost(List<BlockManager> block)
    {
        if (block.Count > 0 && block.TrueForAll(cell => HoldsKind(cell, ObjectKind.Ghost)))
            SetGhostParticle(block[0]._Block.Position, block.Count);
    }

    /// <summary>Tells how many were matched. Those with a badge count for more than one.</summary>
    internal void ShowCount(BlockManager cell, List<List<BlockManager>> groups)
    {
        List<BlockManager> matched = [.. groups.SelectMany(group => group)];
        var sum = matched.Append(cell).Sum(other => other._Candy == null ? 0 : BadgeCount(other._Candy));
        if (sum >= 3 && matched.Count >= 2) SetGhostParticle(cell._Block.Position, sum);
    }

    private static int BadgeCount(SceneObject candy)
    {
        var badge = candy.Find(CountBadge);
        return badge == null ? 0 : Sweets.ExtraOf(badge) + 1;
    }

    /// <summary>Shows how many were collected while the tournament for them runs.</summary>
    internal void SetGhostParticle(Vector3 pos, int count)
    {
        if (!ShowGhostTournamentParticle) return;
        var shown = Templates.Load("Prefabs/GamePlay/ghost_candy_collection")?.Spawn();
        if (shown == null) return;
        shown.Position = pos with { Z = -1 };
        shown.Require("txt-score").Require<TextView>().Text = "+" + Digits(count);
        shown.Require("img-ghost").Require<SpriteView>().DoFade(0, 0.5f).SetDelay(1).OnComplete(() => Destroy(shown));
    }
}
