using Pelloria.Engine;

namespace Pelloria.Game;

// Buttons, and windows with little but a button. The scene "Components" shows at work what has a sample.

/// <summary>
/// Lets an animated button show its pressed picture while its animation is in the pressed state. The pictures are those
/// of the <see cref="ButtonTapSpriteChanger"/> beside it.
/// </summary>
public sealed class PressedStateWatcher : AnimatorStates
{
    public string PressedState = "Pressed";

    protected override void OnStateEntered(string state)
    {
        var changer = Object.Get<ButtonTapSpriteChanger>();
        if (state == PressedState && changer != null)
            changer.OnPressed();
    }

    protected override void OnStateLeft(string state)
    {
        var changer = Object.Get<ButtonTapSpriteChanger>();
        if (state == PressedState && changer != null)
            changer.OnRelease();
    }
}

/// <summary>Keeps names of pictures that a template has for its button. No sample: it shows nothing itself.</summary>
public sealed class ButtonImages : Component
{
    [Names(NameOf.Picture)]
    public List<string> Names = [];
}

/// <summary>Closes a window that only explains something. No sample: it needs a window.</summary>
public sealed class HelpScreen : Component
{
    public void OnCloseButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(0.5f);
        ScreenStack.Instance.GoBack();
    }
}

/// <summary>
/// Explains the video button of the boost window: the rest of the window goes dark, and the button is lifted out of
/// that until the player taps the dark ground.
/// </summary>
public sealed class VideoButtonHelp : Component
{
    public SceneObject? VideoButton,
        FlashParticle;

    /// <summary>The dark ground was tapped.</summary>
    public void OnBackgroundPressed()
    {
        if (InputController.IsInputEnabled)
            Object.SetActive(false);
    }

    protected override void OnEnable()
    {
        Lift(VideoButton, order: 1);
        Lift(FlashParticle, order: 2);
    }

    protected override void OnDisable()
    {
        Lower(VideoButton);
        Lower(FlashParticle);
        Object.SetActive(false);
    }

    private static void Lift(SceneObject? part, int order)
    {
        if (part != null)
            part.GetOrAdd<SortingGroup>().SortingOrder = order;
    }

    private static void Lower(SceneObject? part)
    {
        if (part != null && part.Get<SortingGroup>() is { } group)
            Destroy(group);
    }
}

/// <summary>
/// Offers extra moves in a panel on the board itself. A touch on one of its buttons shuts the input for a moment. No
/// sample: nothing of it can be seen.
/// </summary>
public sealed class ExtraMovesPanel : Component
{
    private const int FlightMask = 1 << SceneLayers.Flight;

    private static readonly string[] Buttons = ["btn-close-move", "btn-claim"];

    /// <summary>The player has taken the moves.</summary>
    public bool IsClaimed;

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    public void OnClaimButtonClick() => IsClaimed = true;

    private static void OnTouch(Touch touch)
    {
        if (
            InputController.IsInputEnabled
            && HitArea.At(touch.Position, FlightMask) is { } hit
            && Buttons.Contains(hit.Object.Name)
        )
            InputController.Instance.DisableInputFor(0.5f);
    }
}

/// <summary>Hides a control for invitations while nobody can be invited. No sample: nobody can be invited.</summary>
public sealed class InvitationControl : Component
{
    protected override void OnStart()
    {
        if (!Constants.IsFacebookInviteAvailable)
            Object.SetActive(false);
    }
}
