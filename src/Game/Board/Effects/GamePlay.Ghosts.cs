using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Ghost candies: plain candies in the costume of a feast. They come on feast days only.</summary>
public partial class GamePlay
{
    /// <summary>Decides whether one comes with the next move; the refill dresses the first plain candy that falls in.</summary>
    public void setGhostToGenerate()
    {
        if (!isThemeAvailable) return;
        var interval = FirebaseController.Instance.remoteConfig.ghost_from_top_move_count;
        ghostsToGenerate = interval != 0 && (MovesMade + 1) % interval == 0 ? 1 : 0;
    }

    /// <summary>The pop-up of a match of ghosts alone.</summary>
    public void checkForCountAnimOnGhost(List<BlockManager> block)
    {
        if (block.Count > 0 && block.TrueForAll(cell => HoldsKind(cell, ObjectKind.Ghost)))
            SetGhostParticle(block[0]._Block.Position, block.Count);
    }

    /// <summary>Shows how many were collected while the tournament for them runs.</summary>
    public void SetGhostParticle(Vector3 pos, int count)
    {
        if (!ShowGhostTournamentParticle) return;
        var shown = Templates.Load("Prefabs/GamePlay/ghost_candy_collection")?.Spawn();
        if (shown == null) return;
        shown.Position = pos with { Z = -1 };
        shown.Require("txt-score").Require<TextView>().Text = "+" + count.ToString(CultureInfo.InvariantCulture);
        shown.Require("img-ghost").Require<SpriteView>().DoFade(0, 0.5f).SetDelay(1).OnComplete(() => Destroy(shown));
    }

    /// <summary>Heard once in a cascade step, however many are collected.</summary>
    public void ghostSounds(string goodiesTag)
    {
        if (ghostSoundPlayed) return;
        ghostSoundPlayed = true;
        StartClip(GamePlaySounds.instance.easter_goodies_collection, limit: true);
    }

    /// <summary>Shows every plain candy in its natural size once the board has come in.</summary>
    public void EnableGhostCandies()
    {
        if (!boardMoveAnimDone) return;
        foreach (var cell in _BlockList.SelectMany(row => row))
        {
            if (!HoldsKind(cell, ObjectKind.Candy) || !(cell.IsPlayable || CellCode.IsWired(cell._BlockType))) continue;
            SwitchPicture(cell._Candy!, true);
            if (cell.IsPlayable) cell._Candy!.LocalScale = Vector3.One;
        }
    }
}
