using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A <see cref="RewardBoxWindow"/> over the board: moves fly out of it to their counter, powers to their buttons or
/// onto the board.
/// </summary>
internal sealed class LevelRewardBox(RewardBoxWindow window)
{
    /// <summary>Seconds until the box opens over the board.</summary>
    private const float LevelDelay = 1;

    /// <summary>How far in front of its goal a reward flies, so that nothing hides it.</summary>
    private const float InFront = -10;

    /// <summary>
    /// Gives the player more moves, or seconds in a level against the clock. A picture of them flies to their counter.
    /// </summary>
    public IEnumerator<Wait> ShowMoves(int count)
    {
        yield return Wait.Seconds(LevelDelay);
        yield return OpenBoxOverBoard();
        // The screen runs this, not the window: even if that is closed meanwhile, the player gets the moves.
        if (LevelScreen.Instance != null)
            yield return LevelScreen.Instance.StartRoutine(SendMoves(LevelScreen.Instance, count));
        window.Close();
    }

    private IEnumerator<Wait> SendMoves(LevelScreen screen, int count)
    {
        const float iconSize = 1.5f,
            aboveCounter = 0.4f,
            brightenTime = 0.2f;
        screen.Shade.Darken();
        if (IconOf(GameRewardType.ThreeMove) is { } icon && screen.MovesText != null)
        {
            icon.Require<ImageView>().Sprite = BoostsForLevel.PictureOfMoves(LevelScreen.IsTimed);
            var counter = screen.MovesText.Object.Position;
            yield return screen.StartRoutine(Send(icon, iconSize, counter + new Vector3(0, aboveCounter, InFront)));
        }

        // Also if nothing could be shown: the player has watched a clip for them.
        if (Board.Instance != null)
            Board.Instance.MoveCredit.GiveMoves(count);
        if (screen.MovesText != null)
            SparkleAt(screen.MovesText.Object.Position);
        if (screen.DarkLayer != null)
            screen.DarkLayer.HideDarkness(brightenTime);
    }

    private static void SparkleAt(Vector3 place)
    {
        const float depth = -8;
        ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: new Vector3(place.X, place.Y, depth));
    }

    /// <summary>
    /// A power flies to its button, or a special to the cell on which it will lie. The caller puts it there.
    /// </summary>
    /// <param name="target">The button, or the cell's tile.</param>
    /// <param name="landsOnCorner">It lands above and to the right of the button's middle.</param>
    public IEnumerator<Wait> ShowPower(GameRewardType power, SceneObject target, bool landsOnCorner)
    {
        const float cornerX = 0.3f,
            cornerY = 0.4f;
        yield return Wait.Seconds(LevelDelay);
        yield return OpenBoxOverBoard();
        var fromMiddle = landsOnCorner ? new Vector3(cornerX, cornerY, InFront) : new Vector3(0, 0, InFront);
        if (IconOf(power) is { } icon && target != null)
            yield return window.StartRoutine(Send(icon, size: 1, target.Position + fromMiddle));
        window.Close();
    }

    private Wait OpenBoxOverBoard()
    {
        window.Object.Position = Board.PlayCentre with { Z = window.Object.Position.Z };
        return window.OpenBox();
    }

    private SceneObject? IconOf(GameRewardType kind) =>
        window.RewardIcons == null ? null : window.RewardIcons.Find(kind.ToString());

    /// <summary>A picture rises out of the box, grows to a size, and flies on to a place.</summary>
    private IEnumerator<Wait> Send(SceneObject icon, float size, Vector3 place)
    {
        const float sizeInBox = 0.3f,
            sizeAtEnd = 0.5f,
            height = 1.5f,
            risingTime = 0.5f,
            pauseAbove = 0.2f;
        icon.SetActive(true);
        icon.LocalScale = new Vector3(sizeInBox);
        icon.DoMoveY(icon.Position.Y + height, risingTime).SetEase(Ease.OutSine);
        icon.DoScale(size, risingTime).SetEase(Ease.OutSine);
        yield return Wait.Seconds(risingTime + pauseAbove);
        if (icon == null)
            yield break;
        window.HideBox();
        icon.DoMove(place, RewardBoxWindow.FlightTime).SetEase(Ease.InSine);
        icon.DoScale(sizeAtEnd, RewardBoxWindow.FlightTime).SetEase(Ease.InSine);
        yield return Wait.Seconds(RewardBoxWindow.FlightTime);
        icon.SetShown(false);
    }
}
