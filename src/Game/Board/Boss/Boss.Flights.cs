using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Cleared sweets of the boss's colours fly at him and hurt him. In other levels they fly to a goal.</summary>
public sealed partial class Boss
{
    /// <summary>In front of the board and of him.</summary>
    private const float FlightDepth = -1;

    private const int PointsForSweet = 5;

    private const int SweetDamage = 2;

    /// <summary>Whatever flies at him flies into his face.</summary>
    internal Vector3 BossTarget
    {
        get
        {
            var boss = BossAnimations.Instance;
            if (boss != null && boss.Object.Find("figure/head/face") is { } face)
                return face.Position;
            return bossCharacter == null ? Vector3.Zero : bossCharacter.Position;
        }
    }

    /// <summary>Sends a copy of a cleared sweet at him, if he minds its colour.</summary>
    internal void FlyToBoss(SceneObject piece)
    {
        var colour = piece.Colour();
        var boss = LevelScreen.Instance == null ? null : LevelScreen.Instance.BossCharacter;
        if (boss == null || !Board.Goals.IsOpen(Objective.BossHealth) || !bossColours.Contains(colour))
            return;
        AddPoints(PointsForSweet * SweetsIn(piece));
        var damageInPercent = DamageBy(piece) * 100f / Math.Max(bossHealthCount, 1);

        var flightTime = Board.FlightTimes.NextForSweet();
        var copy = Board.SweetCopies.ReplaceWithTrail(piece);
        if (copy != null)
            SendToBoss(copy, boss, flightTime);
        Hit(damageInPercent, delay: flightTime);
    }

    /// <summary>A sweet counts for itself and for what its badge adds, a doughnut only for its badge.</summary>
    private static int SweetsIn(SceneObject piece) =>
        piece.IsKind(PieceKind.Doughnut) ? CountOnBadge(piece) : 1 + CountOnBadge(piece);

    /// <summary>How much of <see cref="bossHealthCount"/> it takes. The badge of a sweet adds nothing here.</summary>
    private static int DamageBy(SceneObject piece) =>
        piece.IsKind(PieceKind.Doughnut) ? CountOnBadge(piece) : SweetDamage;

    private void SendToBoss(SceneObject copy, SceneObject boss, float time)
    {
        PendingFlights.Add(copy);
        copy.Position = copy.Position with { Z = FlightDepth };
        copy.SetLayer(AboveDarkness, withChildren: true);
        var arrival = new FlightArrival(copy, boss);
        var shrunk = new TweenArgs
        {
            Scale = new Vector3(0.5f, 0.5f, 1),
            Time = time,
            Ease = Ease.Linear,
            IgnoreTimeScale = true,
        };
        Tween.ScaleTo(copy, shrunk).OnComplete(Board.GoalFlights.Landing(copy, () => LandOnBoss(arrival)));

        var face = BossTarget with { Z = FlightDepth };
        if (IsUpright)
        {
            copy.Add<UprightBossHitFlight>().StartAnimation(copy.Position, face);
            return;
        }

        // In a wide window they reach his face from the right, and from a little below.
        const float toTheRight = 1.2f,
            below = 0.4f;
        var boardScale = ParticleSpawner.ParticlePoolRoot.WorldScale.X;
        var besideHisFace = face + new Vector3(toTheRight, -below, 0) * boardScale;
        copy.DoPath([besideHisFace, face], time).SetEase(Ease.Linear);
    }

    /// <summary>The number on a badge such as "+3"; 0 without one.</summary>
    private static int CountOnBadge(SceneObject piece) =>
        piece.TextOf(CountBadge) is { Text.Length: > 1 } text ? text.Text[1..].ToIntOrDefault(0) : 0;

    /// <summary>A sweet has arrived. Its copy goes back to the pool, even if the boss is no longer there.</summary>
    private void LandOnBoss(FlightArrival arrival)
    {
        var copy = arrival.FlyingCopy;
        if (copy == null)
            return;
        Board.SweetFlights.CountLanded(copy);
        var isBossThere = arrival.Target != null && arrival.Target.ActiveInTree;
        if (isBossThere)
            ShowHitOf(copy);
        SweetCopies.Return(copy);
    }

    private void ShowHitOf(SceneObject copy)
    {
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(Chance.Pick(BossSounds.HitBySweet));
        var picture = copy.Get<BoardSprite>();
        if (!isHealedInMove && picture != null)
            ShowBossHit("Boss_hit_" + SweetFlights.ColourIn(picture), LevelScreen.Instance!.Object);
    }

    internal void ShowBossHit(string effect, SceneObject? parent)
    {
        if (bossCharacter == null)
            return;
        var hit = ParticleSpawner.ParticlePool.Spawn(effect, parent, BossTarget with { Z = FlightDepth });
        if (hit != null)
            hit.LocalScale = Vector3.One;
    }
}
