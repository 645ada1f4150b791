using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is seen and heard when covers break, and the small steps that all of damage shares.</summary>
public partial class Board
{
    /// <summary>What layer 5 shows lies above the dimmed board.</summary>
    internal const int AboveDarkness = 5;

    internal const int InterfaceLayer = 5;

    /// <summary>Effects at a cell stand at this depth, in front of everything on the board.</summary>
    internal const float EffectDepth = -5;

    internal const int BoardLayer = 8;

    /// <summary>For what flies or opens above the board.</summary>
    internal const int FlightLayer = 9;

    // ---- Later effects ----

    public IEnumerator<Wait> ReturnToBoardLayer(SceneObject piece, bool withChildren)
    {
        yield return Wait.Seconds(0.5f);
        if (piece != null) piece.SetLayer(BoardLayer, withChildren);
    }

    // ---- Shared steps ----

    /// <summary>An effect at a cell, in front of everything on the board.</summary>
    internal static SceneObject? EffectAt(Cell cell, string name) =>
        ParticleSpawner.ParticlePool.Spawn(name, position: cell.Tile.Position with { Z = EffectDepth });

    /// <summary>An effect a little in front of a cell.</summary>
    internal static SceneObject? EffectOver(Cell cell, string name, float above) =>
        ParticleSpawner.ParticlePool.Spawn(name, position: cell.Tile.Position with { Z = cell.Tile.Position.Z - above });

    /// <summary>Shows an effect a little in front of a sweet. The effect follows the sweet when it falls or is swapped.</summary>
    internal static void AttachEffect(SceneObject piece, string name, float above) =>
        ParticleSpawner.ParticlePool.SpawnFollowing(piece, name, new Vector3(0, 0, -above));

    /// <summary>A part of an object that outlives it: its burst.</summary>
    private void LeaveBurst(SceneObject piece, string part, float above)
    {
        var burst = piece.Part(part);
        if (burst == null) return;
        burst.SetParent(Object);
        burst.Position = piece.Position - new Vector3(0, 0, above);
        burst.SetActive(true);
        Destroy(burst, 3);
    }

    /// <summary>One hit less is left: what was hit gives way, and ticks.</summary>
    private void TickOff(SceneObject? look)
    {
        if (look == null) return;
        Tween.PunchScale(look, new TweenArgs { X = 0.22f, Y = -0.2f, Time = 0.4f });
        StartClip(BoardSounds.GetSound("HoneyBeeSounds", "bee_jar_count_decrease"), limit: true);
    }

    internal void StartClip(string? clip, float delay = 0, bool limit = false) => StartRoutine(BoardSounds.PlayClip(clip, delay, limit));

    internal void AddPoints(int points) => Score.AddScore(points);

    internal static void Shake(SceneObject shaken, float time, int vibrato) =>
        shaken.DoShakePosition(time, new Vector3(0.2f, 0, 0), vibrato, 90);

    internal static void ShowCover(Cell cell, string picture) => ShowLayer(cell.Cover, picture);

    /// <summary>Shows the jelly of a cell; none hides it.</summary>
    internal static void ShowJelly(Cell cell, string? picture) => ShowLayer(cell.Jelly, picture);

    internal static void HideCover(Cell cell)
    {
        var cover = cell.Cover;
        if (cover == null) return;
        cover.Object.LocalAngle = 0;
        cover.Object.SetActive(false);
    }

    internal static void ShowLayer(BoardSprite? layer, string? picture)
    {
        if (layer == null) return;
        if (picture is not null) layer.SetSprite(picture);
        layer.Object.SetActive(picture is not null);
    }

    internal static void SetPicture(SceneObject? owner, string picture)
    {
        var sprite = owner == null ? null : owner.Get<BoardSprite>();
        if (sprite != null) sprite.SetSprite(picture);
    }

    internal static void Trigger(SceneObject? owner, string child, string name)
    {
        var found = owner == null ? null : owner.Find(child);
        var animator = found == null ? null : found.Get<StateAnimator>();
        if (animator != null) animator.SetTrigger(name);
    }
}
