using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's button for a game without advertising. Players who have paid for that no longer see it.</summary>
public sealed class RemoveAdsButton : Component
{
    private const float OpenDelay = 0.4f;

    public SceneObject? Button;

    protected override void OnEnable()
    {
        if (AdRemoval.IsOwned)
            Hide();
    }

    internal void Hide() => Button.SetShown(false);

    public void OnRemoveAdsButtonPressed(Button button)
    {
        if (!ButtonTaps.TryTap(button))
            return;
        InputController.Instance.DisableInput();
        StartRoutine(OpenWindow());
    }

    private static IEnumerator<Wait> OpenWindow()
    {
        try
        {
            yield return Wait.Seconds(OpenDelay);
        }
        finally
        {
            // Whether the window will open or not.
            if (InputController.HasInstance)
                InputController.Instance.EnableInput();
        }

        MapTaps.OpenWindow(AdRemovalWindow.Template);
    }
}
