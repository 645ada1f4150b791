using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Families of requests whose turn has not come: they note that they were called, and keep the least that others rely on.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>The score that friends see.</summary>
    public void UpdateUserLevelData(LevelData data)
    {
        Note($"{nameof(UpdateUserLevelData)} {data.LevelNo}");
        if (!MayAsk || data.LevelNo < 1) return;
        FetchUserCognitoId(status =>
        {
            if (status != RequestStatus.Success) return;
            var row = new Row(PlayerKey) { ["LevelNo"] = data.LevelNo, ["FB_Id"] = FacebookManager.instance.MeId, ["LevelScore"] = data.LevelScore, ["LevelStar"] = data.LevelStar };
            Online.Ask("save level", services => services.Tables.Save("PL_LevelData", row));
        });
    }

    /// <summary>Where friends see the player.</summary>
    public void UpdateUserProfileData(bool shouldUpdateRequest, Action<RequestStatus>? callback, bool updateLastUnlockedLevelForcefully)
    {
        Note(nameof(UpdateUserProfileData));
        if (!MayAsk)
        {
            AnswerLater(() => Tell(RequestStatus.Exception));
            return;
        }

        FetchUserCognitoId(status =>
        {
            if (status != RequestStatus.Success)
            {
                Tell(status);
                return;
            }

            var row = new Row(PlayerKey)
            {
                ["FB_Id"] = FacebookManager.instance.MeId,
                ["UserName"] = UserProfile.UserName,
                ["LastUnlockedLevel"] = UserProfile.LastUnlokedLevel + (updateLastUnlockedLevelForcefully ? 1 : 0),
                ["Gold"] = UserProfile.CurrencyBalance,
            };
            Online.Ask("save profile", services => services.Tables.Save("PL_UserProfile", row), answer => Tell(answer.IsDone ? RequestStatus.Success : RequestStatus.Exception));
        });

        void Tell(RequestStatus status)
        {
            if (shouldUpdateRequest && this != null)
            {
                DecreaseRequestCounter();
                DisableCommonSync(false);
            }

            callback?.Invoke(status);
        }
    }

    public void InsertSupportData(string email, string message, string queryType, Action<RequestStatus>? callback)
    {
        Note(nameof(InsertSupportData));
        // Nothing is kept yet, and callers must not be told otherwise.
        if (callback is not null) AnswerLater(() => callback(RequestStatus.Exception));
    }
}
