using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Erases a player from the friends' network before their files go. That network only exists on this machine, in a <see
/// cref="World"/> of made-up people, and would offer the player's name and friends to the next one.
/// </summary>
internal static class WorldErasure
{
    /// <param name="player">Their id in the cloud.</param>
    /// <param name="socialAccount">Their id in the friends' network.</param>
    /// <param name="eraseFiles">
    /// Called once the network has forgotten the player, or if it need not or cannot. Not called while another program
    /// holds the world's file.
    /// </param>
    internal static void Start(string player, string socialAccount, Action eraseFiles)
    {
        var world = Online.Current.World;
        var hasAccount = socialAccount != FacebookManager.DefaultId;
        // Without a real cloud, the world also holds the cloud's tables. It then erases players itself on their day.
        var isWorldAlsoCloud = Online.Current.Services.Tables == world.Tables;
        if (!hasAccount || isWorldAlsoCloud)
        {
            eraseFiles();
            return;
        }

        Online.Send(
            "erase a name in the world",
            _ =>
            {
                world.Erase(player, socialAccount);
                return Task.CompletedTask;
            },
            DeviceHandover.OnlyForSamePlayer<Answer<bool>>(answer =>
            {
                // Another program may hold the world's file: the next start asks again. No other failure may keep the
                // player's files from being deleted.
                if (answer.Outcome != Outcome.Unreachable)
                    eraseFiles();
            })
        );
    }
}
