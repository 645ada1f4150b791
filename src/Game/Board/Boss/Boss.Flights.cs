using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What flies at the boss and hurts him: cleared sweets of his colours, which would fly to a goal in other levels, and
/// rockets.
/// </summary>
public sealed partial class Boss
{
    /// <summary>Of his health, in percent.</summary>
    private const float RocketDamage = 8;

    private const float RocketFlightTime = 0.81f;

    /// <summary>In front of the board and of him.</summary>
    private const float FlightDepth = -1;

    private const int PointsForSweet = 5;

    /// <summary>
    /// How much of <see cref="bossHealthCount"/> a sweet takes. A doughnut takes the number on its badge.
    /// </summary>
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

    // ---- Sweets ----

    /// <summary>Sends a copy of a cleared sweet at him, if he minds its colour.</summary>
    internal void FlyToBoss(SceneObject piece)
    {
        var colour = piece.Colour();
        var boss = LevelScreen.Instance == null ? null : LevelScreen.Instance.BossCharacter;
        if (boss == null || !Board.Goals.IsOpen(Objective.BossHealth) || !bossColours.Contains(colour))
            return;
        // A doughnut counts only for what is on its badge.
        var isDoughnut = piece.IsKind(PieceKind.Doughnut);
        var onBadge = CountOnBadge(piece);
        var sweetCount = isDoughnut ? onBadge : onBadge + 1;
        AddPoints(PointsForSweet * sweetCount);
        var time = Board.GoalFlights.SetSweetTime();
        var copy = Board.GoalFlights.FlyingCopy(piece, PieceNames.SweetName(colour));
        if (copy != null)
            SendToBoss(copy, boss, time);

        var damage = isDoughnut ? onBadge : SweetDamage;
        var percent = damage * 100f / Math.Max(bossHealthCount, 1);
        Hit(percent, time);
    }

    private void SendToBoss(SceneObject copy, SceneObject boss, float time)
    {
        PendingFlights.Add(copy);
        copy.Position = copy.Position with { Z = FlightDepth };
        copy.SetLayer(AboveDarkness, withChildren: true);
        var landing = new FlightArrival(copy, boss);
        var shrunk = new TweenArgs
        {
            Scale = new Vector3(0.5f, 0.5f, 1),
            Time = time,
            Ease = Ease.Linear,
            IgnoreTimeScale = true,
        };
        Tween.ScaleTo(copy, shrunk).OnComplete(Board.GoalFlights.Landing(copy, () => LandOnBoss(landing)));

        var face = BossTarget with { Z = FlightDepth };
        if (IsUpright)
        {
            copy.Add<UprightBossHitFlight>().StartAnimation(copy.Position, face);
            return;
        }

        var besideHisFace = face + new Vector3(1.2f, -0.4f, 0) * ParticleSpawner.ParticlePoolRoot.WorldScale.X;
        copy.DoPath([besideHisFace, face], time).SetEase(Ease.Linear);
    }

    /// <summary>The number on a badge such as "+3"; 0 without one.</summary>
    private static int CountOnBadge(SceneObject piece) =>
        piece.TextOf(CountBadge) is { Text.Length: > 1 } text ? text.Text[1..].ToIntOrDefault(0) : 0;

    /// <summary>A sweet has arrived. Its copy goes back to the pool, even if the boss is no longer there.</summary>
    private void LandOnBoss(FlightArrival landed)
    {
        var copy = landed.FlyingCopy;
        if (copy == null)
            return;
        Board.GoalFlights.CountLanded(copy);
        if (landed.Target != null && landed.Target.ActiveInTree)
            ShowHitOf(copy);
        GoalFlights.ReturnCopy(copy);
    }

    private void ShowHitOf(SceneObject copy)
    {
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(Chance.Pick(boss.BossHitSounds));
        var picture = copy.Get<BoardSprite>();
        if (!isHealed && picture != null)
            ShowBossHit("Boss_hit_" + GoalFlights.ColourIn(picture.Sprite), LevelScreen.Instance!.Object);
    }

    internal void ShowBossHit(string effect, SceneObject? parent)
    {
        if (bossCharacter == null)
            return;
        var hit = ParticleSpawner.ParticlePool.Spawn(effect, parent, BossTarget with { Z = FlightDepth });
        if (hit != null)
            hit.LocalScale = Vector3.One;
    }

    // ---- Rockets ----

    /// <summary>
    /// The rocket power: a rocket rises from below and hits him. The end of the power's move is part of it.
    /// </summary>
    internal IEnumerator<Wait> FireRocket()
    {
        if (!CanHitBoss)
            yield break;
        // A boss that falls here wins the level by the end of this power.
        Board.Turn.BeginPower();
        // A worm that healed him in the last move no longer counts.
        isHealed = false;
        damageInMove += RocketDamage;
        var rocket = MakeRocket();
        yield return Wait.Seconds(0.1f);
        if (!CanHitBoss)
        {
            ParticleSpawner.ParticlePool.Despawn(rocket);
            yield break;
        }

        InputController.Instance.DisableInput();
        var target = BossTarget with { Z = FlightDepth };
        if (rocket != null)
            rocket.GetOrAdd<BossHitFlight>().StartAnimation(rocket.Position, target);
        if (BossFigure != null)
            BossFigure.PlaySound(BossFigure.RocketTravellingToBoss);
        yield return Wait.Seconds(RocketFlightTime);
        ParticleSpawner.ParticlePool.Spawn("mole_hit", position: target);
        ParticleSpawner.ParticlePool.Despawn(rocket);
        yield return StartRoutine(ReduceHealth(RocketDamage, byPower: true));
    }

    private SceneObject? MakeRocket()
    {
        var rocket = ParticleSpawner.ParticlePool.Spawn("Candy_rocket", Object);
        if (rocket == null)
            return null;
        var belowTheBoard = new Vector3(1.5f, -10, FlightDepth);
        rocket.SetLayer(FlightLayer, withChildren: true);
        rocket.LocalPosition = belowTheBoard;
        rocket.LocalScale = Vector3.One;
        return rocket;
    }
}
