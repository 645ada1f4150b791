using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// What the level's screen does in other editions of the game when its animations call it. No template of this edition
/// does.
/// </summary>
public partial class LevelScreen
{
    private const float UntilBoardIsPlaced = 0.7f,
        UntilBossHasCome = 1;

    /// <summary>The animation in which the screen opens has ended.</summary>
    public void OnAnimationComplete() => CallUnlessClosed(PlaceBoard, UntilBoardIsPlaced);

    public void PlaceBoard()
    {
        var board = LevelController.Instance == null ? null : LevelController.Instance.BoardRoot;
        if (board != null && !IsIntroLevel)
            board.LocalPosition = new Vector3(board.LocalPosition.X, BoardLayout.BoardPlace.Y, 0);
    }

    /// <summary>The colours that hurt the boss stay hidden until he has come.</summary>
    public void HideBossColours()
    {
        if (BossCharacter == null || !BossCharacter.ActiveInTree)
            return;
        BossColourPulse.HideColours();
        CallUnlessClosed(() => BossObjectiveContainer.SetShown(true), UntilBossHasCome);
    }
}
