using Pelloria.Engine;

namespace Pelloria.Game;

// Buttons, and windows with little but a button.

/// <summary>Tells the picture changer of an animated button when its animation is in the state named here.</summary>
public sealed class PressedStateWatcher : AnimatorStates
{
    public string PressedState = "Pressed";

    protected override void OnStateEntered(string state)
    {
        var changer = Object.Get<ButtonTapSpriteChanger>();
        if (state == PressedState && changer != null) changer.OnPressed();
    }

    protected override void OnStateLeft(string state)
    {
        var changer = Object.Get<ButtonTapSpriteChanger>();
        if (state == PressedState && changer != null) changer.OnRelease();
    }
}

/// <summary>Pictures that a template keeps for its button. No sample: it only keeps names.</summary>
public sealed class ButtonImages : Component
{
    [Names(NameOf.Picture)]
    public List<string> Names = [];
}

/// <summary>Closes a simple window with help. No sample: it needs a window.</summary>
public sealed class HelpScreen : Component
{
    public void OnCloseButtonPressed()
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(0.5f);
        ScreenStack.Instance.OnBackButtonPressed(true);
    }
}

/// <summary>Lifts the video button of the boost window out of the dark and tells what it is for.</summary>
public sealed class VideoButtonHelp : Component
{
    public SceneObject? VideoButton, FlashParticle;

    /// <summary>The dark ground was tapped.</summary>
    public void OnBackgroundPressed()
    {
        if (InputController.IsInputEnabled) Object.SetActive(false);
    }

    protected override void OnEnable()
    {
        Lift(VideoButton, 1);
        Lift(FlashParticle, 2);
    }

    protected override void OnDisable()
    {
        Lower(VideoButton);
        Lower(FlashParticle);
        Object.SetActive(false);
    }

    private static void Lift(SceneObject? part, int order)
    {
        if (part != null) part.GetOrAdd<SortingGroup>().SortingOrder = order;
    }

    private static void Lower(SceneObject? part)
    {
        if (part != null && part.Get<SortingGroup>() is { } group) Destroy(group);
    }
}

/// <summary>A panel that offers extra moves on the board itself: a touch on one of its buttons shuts the input for a moment. No sample: nothing of it can be seen.</summary>
public sealed class ExtraMovesPanel : Component
{
    private const int BoardMask = 1 << 9;

    private static readonly string[] Buttons = ["btn-close-move", "btn-claim"];

    public bool IsClaimed;

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    public void OnClaimButtonClick() => IsClaimed = true;

    private static void OnTouch(Touch touch)
    {
        if (InputController.IsInputEnabled && HitArea.At(touch.Position, BoardMask) is { } hit && Buttons.Contains(hit.Object.Name))
            InputController.Instance.DisableInputFor(0.5f);
    }
}

/// <summary>Hides a control for invitations while nobody can be invited. No sample: nobody can be invited.</summary>
public sealed class InvitationControl : Component
{
    protected override void OnStart()
    {
        if (!Constants.IsFacebookInviteAvailable) Object.SetActive(false);
    }
}
