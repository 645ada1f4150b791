using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Erases a player from the friends' network before their files go. The network is a made-up <see cref="World"/> on
/// this machine, which would offer their name and friends to the next player.
/// </summary>
internal static class WorldErasure
{
    /// <param name="socialAccount">The player's id in the friends' network.</param>
    /// <param name="eraseFiles">Called once the network has forgotten the player, or never knew them.</param>
    internal static void Begin(string player, string socialAccount, Action eraseFiles)
    {
        var world = Online.Current.World;
        var hasAccount = socialAccount != FacebookManager.DefaultId;
        // A game without a real cloud keeps its tables in the same world, which erases players itself on their day.
        var isWorldTheCloud = Online.Current.Services.Tables == world.Tables;
        if (!hasAccount || isWorldTheCloud)
        {
            eraseFiles();
            return;
        }

        Online.Ask(
            "erase a name in the world",
            _ =>
            {
                world.Erase(player, socialAccount);
                return Task.CompletedTask;
            },
            DeviceHandover.IfSamePlayer<Answer<bool>>(answer =>
            {
                // Another program may hold the world's file: the next start asks again.
                if (answer.Outcome != Outcome.Unreachable)
                    eraseFiles();
            })
        );
    }
}
