using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides a control for invitations while nobody can be invited.</summary>
public sealed class InvitationControl : Component
{
    protected override void OnStart()
    {
        if (!FacebookInviteFriends.IsOffered)
            Object.SetActive(false);
    }
}
