using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Ghost candies: when one is due, and what shows that they are collected.</summary>
public partial class GamePlay
{
    /// <summary>Says how many ghosts were collected. Only a running tournament counts them.</summary>
    public void SetGhostParticle(Vector3 pos, int count)
    {
        if (!ShowGhostTournamentParticle) return;
        var shown = Templates.Load("Prefabs/GamePlay/ghost_candy_collection")?.Spawn(null, active: false);
        if (shown == null) return;
        shown.LocalPosition = pos with { Z = -1 };
        if (shown.TextOf("txt-score") is { } text) text.Text = "+" + count.ToString(CultureInfo.InvariantCulture);
        shown.SetActive(true);
        var ghost = shown.Find("img-ghost");
        if (ghost != null) ghost.Require<SpriteView>().DoFade(0, 0.5f).SetDelay(1);
    }

    /// <summary>Once in a cascade step, however many ghosts it collects.</summary>
    public void ghostSounds(string goodiesTag)
    {
        if (ghostSoundPlayed) return;
        ghostSoundPlayed = true;
        StartClip(GamePlaySounds.instance.easter_goodies_collection, limit: true);
    }

    public void ProcessSeasonTournamentCounter()
    {
    }

    /// <summary>In a themed level every second move brings a ghost, unless the game is tuned otherwise.</summary>
    public void setGhostToGenerate()
    {
        if (!isThemeAvailable) return;
        var screen = GamePlayUI.instance!;
        var coming = screen.totalMoves + 1 - screen.moveCount;
        var every = FirebaseController.Instance.remoteConfig.ghostFromTopMoveCount;
        ghostsToGenerate = every != 0 && coming % every == 0 ? 1 : 0;
    }

    /// <summary>The pop-up of a match of ghosts alone.</summary>
    public void checkForCountAnimOnGhost(List<BlockManager> block)
    {
        if (!ShowGhostTournamentParticle || block.Count == 0) return;
        if (block.TrueForAll(cell => HoldsKind(cell, ObjectKind.Ghost))) SetGhostParticle(block[0]._Block.Position, block.Count);
    }

    /// <summary>Shows every plain candy again once the board has come in.</summary>
    public void EnableGhostCandies()
    {
        if (!boardMoveAnimDone) return;
        foreach (var cell in _BlockList.SelectMany(row => row))
        {
            if (!(cell.IsPlayable || CellCode.IsWired(cell._BlockType)) || !HoldsKind(cell, ObjectKind.Candy)) continue;
            if (cell._Candy!.Get<Visual>() is { } picture) picture.Enabled = true;
            if (cell.IsPlayable) cell._Candy.LocalScale = Vector3.One;
        }
    }
}
