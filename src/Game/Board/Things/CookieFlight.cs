/*
 * Shows a cookie on its way from a jar to the goal's icon. Send spawns it small and lets it rise,
 * then it bounces, flies along a path and lands. The OnComplete of one tween starts the next
 * stage, so the caller never waits. Only the look is handled here, and the cookie is destroyed
 * when it lands.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows how a cookie comes up out of one of the <see cref="CookieJars"/> and flies to its goal.</summary>
public sealed class CookieFlight : BoardThing
{
    internal void Send(Vector3 start, SceneObject icon)
    {
        const float timeToRise = 0.35f,
            height = 0.8f,
            sizeInJar = 0.3f,
            sizeAboveJar = 0.75f;
        var cookie = Templates.Load("GamePlay/cookieSmall")?.Spawn(Object);
        if (cookie == null)
            return;
        cookie.Position = start;
        cookie.LocalScale = new Vector3(sizeInJar);
        cookie.DoScale(sizeAboveJar, timeToRise).SetEase(Ease.Linear);
        cookie.DoMoveY(start.Y + height, timeToRise).SetEase(Ease.Linear).OnComplete(() => BounceAndFly(cookie, icon));
    }

    private void BounceAndFly(SceneObject cookie, SceneObject icon) =>
        cookie.DoScale(0.9f, 0.25f).SetEase(Ease.OutBounce).OnComplete(() => FlyToGoal(cookie, icon));

    private void FlyToGoal(SceneObject cookie, SceneObject icon)
    {
        const float time = 0.9f,
            timeToGrow = 0.6f,
            betweenCookies = 0.05f;
        // Each place in the queue adds 0.05 seconds, so a cookie that gets place 2 leaves after
        // 0.1 seconds.
        var delay = Board.DepartureQueue.TakePlace() * betweenCookies;
        cookie.SetLayer(FlightLayer, withChildren: true);
        // Growing takes 0.6 of the 0.9 seconds and Shrink the other 0.3, so size and path end
        // together only while both tweens have the same delay.
        cookie.DoScale(1.18f, timeToGrow).SetDelay(delay).SetEase(Ease.Linear).OnComplete(Shrink);
        cookie
            .DoPath(GoalPaths.OfCake(icon, cookie.Position), time)
            .SetDelay(delay)
            .SetEase(Ease.InOutSine)
            .OnComplete(() => Land(cookie, icon));

        void Shrink() => cookie.DoScale(1, time - timeToGrow).SetEase(Ease.Linear);
    }

    private void Land(SceneObject cookie, SceneObject icon)
    {
        // Many cookies that arrive together would be too loud.
        const int mostHeard = 3;
        GoalArrivals.PulseGoalIcon(icon);
        if (Board.DepartureQueue.Length <= mostHeard)
            PlaySound(GetSound("CookieJarSounds", "CookieCollect"));
        Destroy(cookie);
    }
}
