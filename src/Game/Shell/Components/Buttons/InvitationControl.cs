using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides a control for invitations: all friends whom this edition of the game knows play already.</summary>
public sealed class InvitationControl : Component
{
    protected override void OnStart() => Object.SetActive(false);
}
