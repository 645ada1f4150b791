using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Erases a player's name and friends in the made-up world on this machine. It stands in for the friends' network, and
/// would offer them to the next player. Only then their files can go.
/// </summary>
internal static class WorldErasure
{
    /// <param name="socialAccount">The player's id in the friends' network.</param>
    /// <param name="eraseFiles">Called once the world has forgotten the player, or never knew them.</param>
    internal static void Begin(string player, string socialAccount, Action eraseFiles)
    {
        var world = Online.Current.World;
        var isKnownThere = socialAccount != FacebookManager.DefaultId;
        // Where that world is the cloud, too, it has erased the player itself.
        var isWorldTheCloud = Online.Current.Services.Tables == world.Tables;
        if (!isKnownThere || isWorldTheCloud)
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
