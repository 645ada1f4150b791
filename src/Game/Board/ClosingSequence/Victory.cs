using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>"You win!", the last picture of a won level, before the window with the result.</summary>
public sealed class Victory : BoardPart
{
    internal const float Darkness = 0.95f;

    /// <summary>The window with the result waits until this is false.</summary>
    internal bool IsShown { get; private set; }

    /// <summary>Called at the end of the show: it may have failed.</summary>
    internal void Reset() => IsShown = false;

    /// <summary>Whoever has tapped to skip gets only the darkness.</summary>
    internal IEnumerator<Wait> Show()
    {
        const float time = 3;
        IsShown = true;
        Board.WinPraise.StopMusic();
        var screen = LevelScreen.Instance!;
        InputController.Instance.DisableInput();
        screen.Shade.Darken(Darkness);
        yield return Wait.Seconds(BoardShade.DarkeningTime);
        if (!Board.ClosingSkip.HasTapped)
        {
            ShowWords(screen, time);
            yield return Wait.Seconds(time);
        }

        InputController.Instance.EnableInput();
        IsShown = false;
    }

    private void ShowWords(LevelScreen screen, float time)
    {
        const float inFrontOfScreen = -600;

        var canvas = GameUIController.Instance.UICanvas;
        var words = ParticleSpawner.ParticlePool.Spawn("you_win_animation", canvas == null ? screen.Object : canvas);
        if (words != null)
        {
            words.LocalScale = Vector3.One;
            words.AnchoredPosition3 = new Vector3(0, 0, inFrontOfScreen);
            ParticleSpawner.ParticlePool.Despawn(words, time);
        }

        PlaySound(BoardClips.Instance.YouWin);
    }
}
