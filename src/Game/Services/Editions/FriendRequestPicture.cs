using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// For editions whose network shows a picture beside a request: has the makers' server make one of the player and the
/// friend. Nothing in this edition calls it.
/// </summary>
public static class FriendRequestPicture
{
    /// <param name="kind">What the picture shows beside the two, such as a life.</param>
    public static void Make(string kind, string friendId)
    {
        var path =
            $"/serverdata/gelvora/image-post.php?type={Uri.EscapeDataString(kind)}"
            + $"&fbid1={Uri.EscapeDataString(FacebookManager.Instance.MyId)}&fbid2={Uri.EscapeDataString(friendId)}";
        Online.Ask(
            "picture for a request",
            services => services.Web.Get(WebHost.ImagePost, path),
            answer: null,
            RequestTimeout.Web
        );
    }
}
