using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// <see cref="HiddenObjects"/> lie under paper. This shows how one that has been found leaves the board: sweets fly to
/// their goal, while <see cref="Bears"/> find their own way.
/// </summary>
public sealed class HiddenObjectFlight : BoardThing
{
    /// <summary>What flies off, in the picture of a hidden object.</summary>
    private const string FoundPicture = "root/candylayer";

    /// <summary>The found object turns upright as it leaves its cells.</summary>
    /// <param name="picture">The object with its paper. All but the object is destroyed.</param>
    internal SceneObject DetachObject(SceneObject picture)
    {
        var found = picture.Require(FoundPicture);
        found.SetParent(Object);
        found.SetLayer(FlightLayer, withChildren: true);
        found.Require<BoardSprite>().SortingOrder = 0;
        Destroy(picture);
        found.DoRotate(0, 0.3f).SetEase(Ease.Linear).OnComplete(() => found.ShowPart("candy_trail", true));
        return found;
    }

    /// <summary>A found sweet shows itself in the middle of the board, then flies to its goal.</summary>
    internal IEnumerator<Wait> FlyToGoal(SceneObject found)
    {
        if (IconOf(OrderId.HiddenObject) is not { } icon)
        {
            Destroy(found);
            yield break;
        }

        yield return StartRoutine(ShowInMiddle(found));
        if (found == null || icon == null)
            yield break;

        const float growing = 0.4f,
            shrinking = 0.2f;
        var end = icon.Position - new Vector3(0, 0, 1.5f);
        var way = new FlightPlan([found.Position, end], growing + shrinking, Ease.InQuad);
        GoalFlights.SendToGoal(found, icon, way, GoalArrivals.EndHeavyFlight);
        found.DoScale(1.5f, growing);
        yield return Wait.Seconds(growing);
        if (found != null)
            found.DoScale(0.3f, shrinking).SetEase(Ease.InSine);
    }

    /// <summary>It grows as it sets out, and gets a little smaller again before it is there.</summary>
    private IEnumerator<Wait> ShowInMiddle(SceneObject found)
    {
        const float timeToMove = 0.7f,
            timeToShrink = 0.25f,
            timeToSparkle = 1;
        found.DoScale(1.5f, 0.25f);
        found.DoMove(Board.BoardCentre, timeToMove).SetEase(Ease.InCubic);
        yield return Wait.Seconds(timeToMove - timeToShrink);
        if (found == null)
            yield break;
        found.DoScale(1.25f, timeToShrink);
        yield return Wait.Seconds(timeToShrink);
        if (found == null)
            yield break;
        found.ShowPart("candy_release", true);
        yield return Wait.Seconds(timeToSparkle);
    }
}
