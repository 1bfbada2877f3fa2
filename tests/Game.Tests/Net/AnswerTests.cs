/*
 * Messages of the server are fed to the game without a connection, and the tests then read what
 * the proxies stored. Say packs a message into a frame and dispatches it, so that it takes the way
 * through CallBackManager. The order of messages is the subject of many tests, because later ones
 * must update, replace or leave alone what earlier ones set. Two further tests use reflection and
 * metadata to compare whole sets of messages with their texts and proxies.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Game.Tests.Net;

public sealed class AnswerTests : IDisposable
{
    /// <summary>
    /// The test framework creates this class anew for each test, so each one gets its own stage and
    /// disposes it.
    /// </summary>
    readonly GameStage stage = new();

    public void Dispose() => stage.Dispose();

    static void Say(BasicMsgStruct message) => CallBackManager.Dispatch(ScriptedServer.Frame(message));

    /// <summary>Without a text for a refusal, the button would seem to do nothing.</summary>
    [Fact]
    public void EveryRefusalHasATextInBothLanguages()
    {
        // these are handled by screens, or only logged
        string[] silent = ["GAMELEVEL", "STAGE", "TASK", "EMAIL_READ", "PARTNER", "DEL_PIPEI", "LEFT_TIME"];
        var missing = new List<string>();
        foreach (Language language in Enum.GetValues<Language>())
        {
            I18n.Instance.LoadLanguage(language);
            foreach (Type type in typeof(MSG_QX_SHOP_BUY_R).Assembly.GetTypes().Where(t => typeof(IResult).IsAssignableFrom(t) && t.IsClass))
            {
                // This compares parts of names: STAGE silences every result type with that word
                // anywhere in its name.
                if (silent.Any(type.Name.Contains))
                    continue;
                // Cuts off the prefix and the final _R: MSG_QX_SHOP_BUY_R becomes SHOP_BUY.
                string request = type.Name["MSG_QX_".Length..^2];
                // The codes are the names of the members of the nested _ERR type, or static fields
                // of the message itself if it has none.
                foreach (string code in (type.GetNestedType("_ERR") ?? type).GetFields(BindingFlags.Public | BindingFlags.Static)
                    .Select(f => f.Name).Where(n => n is not ("SUCCEED" or "OWNER" or "USER_BEGIN_LOAD" or "USER_CREATE_ROLE" or "USER_RELOGIN")
                        && n[0] != '_'))
                {
                    // A text can be common to all requests or belong to one, such as
                    // answer/SHOP_BUY/ and the code. Only a code with neither is missing. A
                    // translation that still looks like its key counts as no text.
                    if (I18n.Translate($"answer/{code}") == $"answer/{code}" && I18n.Translate($"answer/{request}/{code}").StartsWith("answer/"))
                        missing.Add($"{language} {request}/{code}");
                }
            }
        }
        Assert.Empty(missing);
    }

    /// <summary>A message without a proxy would be ignored, and one with two proxies would be handled twice.</summary>
    [Fact]
    public void EveryMessageOfTheServerHasOneProxy()
    {
        // the first five are handled by screens, the next one is only sent by the game, and the last one is not needed
        string[] elsewhere =
        [
            "FIGHT_ORD_TEAM_CREATE", "FRIEND_CHAT", "GAME_EVENT", "GAME_GET_WEB_KEY", "GAME_LOGOFF_ROLE",
            "GAME_LOG_EVENT", "GAME_PARTNER_DATA_DA_CA",
        ];
        using var program = new PEReader(File.OpenRead(typeof(Server.GameService).Assembly.Location));
        MetadataReader server = program.GetMetadataReader();
        // The metadata lists types of other assemblies that the server refers to, so a message it
        // begins to use is checked here without being added to a list.
        IEnumerable<string> said = server.TypeReferences.Select(type => server.GetString(server.GetTypeReference(type).Name))
            .Where(static name => name.StartsWith("MSG_QX_") && name.EndsWith("_R"));

        // Handlers are filed under the type name of their first parameter. A name without a
        // handler gives an empty group, so the count below is 0 for it and not an error.
        ILookup<string, Type> heard = typeof(CallBackManager).Assembly.GetTypes().Where(static type => type.Name.EndsWith("Proxy"))
            .SelectMany(static proxy => proxy.GetMethods(), static (proxy, method) => (proxy, method))
            .Where(static pair => pair.method.Name.StartsWith("Receive"))
            .ToLookup(static pair => pair.method.GetParameters()[0].ParameterType.Name, static pair => pair.proxy);

        // The lists must be equal, so this also fails when a message named above gets its one
        // proxy, or is no longer used by the server.
        Assert.Equal(elsewhere.Select(static name => $"MSG_QX_{name}_R").Order(), said.Where(name => heard[name].Count() != 1).Order());
    }

    /// <summary>The question whether to log in again opens by itself, and its way back ends the game.</summary>
    [Fact]
    public void AKeyPressedWhileTheAccountIsTakenOverDoesNotEndTheGame()
    {
        Say(new MSG_QX_GAME_USER_DISCONNECT_R());
        PressEscape();
        Assert.False(stage.World.QuitRequested);
        stage.Run(1f);
        PressEscape();
        Assert.True(stage.World.QuitRequested);

        // The key is released again, so that the second call is a new press and not the first one
        // still held.
        void PressEscape()
        {
            stage.World.Input.Set(Key.Escape, true);
            stage.Run(0.1f);
            stage.World.Input.Set(Key.Escape, false);
            stage.Run(0.1f);
        }
    }

    [Fact]
    public void AnItemThatIsGoneIsGoneEverywhere()
    {
        Say(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = 2001, nNum = 4 });
        Assert.Equal(4, GameDataManager.missileAttrInfoDic[2001].nNum);
        // Both dictionaries must hold the same object, or a later change to one would leave the
        // other with an old number.
        Assert.Same(GameDataManager.itemInfoDic[2001], GameDataManager.missileAttrInfoDic[2001]);
        Say(new MSG_QX_GAME_DELETE_ITEM_R { nItemId = 2001 });
        Assert.False(GameDataManager.itemInfoDic.ContainsKey(2001) || GameDataManager.missileAttrInfoDic.ContainsKey(2001));
    }

    [Fact]
    public void ShotsStayFiredWhateverTheServerSaysBeforeItKnows()
    {
        Say(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = 2001, nNum = 4 });
        GameDataManager.UseItem(WeaponType.Missile, "2001", 3);
        // The server has not heard of the 3 shots yet, so they are taken off its number: 14 - 3 =
        // 11.
        Say(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = 2001, nNum = 14 });
        Assert.Equal(11, GameDataManager.GetItemCount(2001));
        Requests.NetSendUpdateWeaponBullet();
        // The shots were reported in between, so 11 already includes them. Taking them off again
        // would give 8.
        Say(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = 2001, nNum = 11 });
        Assert.Equal(11, GameDataManager.GetItemCount(2001));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)] // hints and lessons belong to the account at home
    [InlineData(false, true)]
    public void AnAccountIsDeletedOnlyOnRequestAndTakesOnlyItsOwnSettings(bool elsewhere, bool losesAnswer)
    {
        string secret = DesktopPlatform.AccountSecret();
        Settings.TutorialDone.Value = true;
        Settings.MusicVolume.Value = 20;
        Session.Get<ServerSettings>().IsElsewhere = elsewhere;
        // The player has not asked for a deletion yet, so this answer must change nothing.
        Say(new MSG_QX_GAME_LOGOFF_ROLE_R { bSucceed = 1 });
        Assert.True(Settings.TutorialDone.Value);
        Requests.NetSendAccountCancellation();
        // When the answer to the deletion is lost, a later login that finds no role has the same
        // meaning, and the settings of the account must go then, too.
        Say(losesAnswer
            ? new MSG_QX_GAME_USER_LOGIN_R { e = MSG_QX_GAME_USER_LOGIN_R._ERR.USER_CREATE_ROLE }
            : new MSG_QX_GAME_LOGOFF_ROLE_R { bSucceed = 1 });
        // TutorialDone survives only elsewhere. The volume and the secret belong to the machine
        // and stay in every case.
        Assert.Equal((elsewhere, 20, secret),
            (Settings.TutorialDone.Value, Settings.MusicVolume.Value, DesktopPlatform.AccountSecret()));
    }

    [Fact]
    public void OneLoadoutIsActiveAndOldRecordsStay()
    {
        Say(new MSG_QX_PLANE_CFG_DATA_R { nPos = 0, nEqup = 1, nPlaneId = 1012 });
        MSG_QX_PLANE_CFG_DATA_R first = BasicPlaneProxy.Instance.curEquipedPlaneData;
        // A new record for slot 0 replaces the one in the dictionary, but does not write into the
        // old object. As it has no nEqup, the active loadout is still the first record.
        Say(new MSG_QX_PLANE_CFG_DATA_R { nPos = 0, nPlaneId = 1013 });
        Assert.Equal((1012, 1013), (first.nPlaneId, BasicPlaneProxy.Instance.planeCfgDataDic[0].nPlaneId));
        Assert.Same(first, BasicPlaneProxy.Instance.curEquipedPlaneData);
        Say(new MSG_QX_PLANE_CFG_DATA_R { nPos = 1, nEqup = 1 });
        Assert.Equal(1, BasicPlaneProxy.Instance.curEquipedPlaneData.nPos);
    }

    /// <summary>
    /// In each row, the expected stage is the highest number among the cursor and the stages won,
    /// in whatever order they arrive.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1003 }, 0, 1003)]
    [InlineData(new[] { 1001, 1002, 1003 }, 1001, 1003)]
    [InlineData(new[] { 1001 }, 1002, 1002)] // an old stage, won again
    [InlineData(new[] { 1001, 1002, 1000 }, 0, 1002)] // the lesson, skipped at first
    public void TheStoryGoesOnAfterTheLastStageWon(int[] won, int cursor, int next)
    {
        GameDataManager.curSingleModeId = cursor;
        foreach (int stageId in won)
            Say(new MSG_QX_GAME_DATA_STAGE_R { nStage = stageId, nNum = 1 });
        Assert.Equal(next, GameDataManager.curSingleModeId);
    }

    [Fact]
    public void NoticesOfTheServerComeFirst()
    {
        Say(new MSG_QX_GAME_NOTICE_R { strNick = "Gull", nItemId = 2001 });
        // The server's clock is 500 ahead of the local one, and the game must take over this
        // difference.
        var notices = new MSG_QX_GAME_DB_NOTICE_R { nSvrTimer = TimeUtil.LocalNow() + 500 };
        notices.ltData.Add(new() { strNick = "late", nBTimer = 100 });
        notices.ltData.Add(new() { strNick = "early", nBTimer = 50 });
        Say(notices);
        // The server's notices are sorted by nBTimer and go before the line about Gull, although
        // that one came first.
        Assert.Equal(["early", "late"], BasicGameProxy.Instance.noticDatas.Take(2).Select(n => n.data.strNick));
        Assert.Contains("Gull", BasicGameProxy.Instance.noticDatas[2].data.strNick);
        Assert.InRange(TimeUtil.ServerNow() - TimeUtil.LocalNow(), 495, 505);
    }

    [Fact]
    public void PrivateLinesBelongToThePartner()
    {
        const MSG_QX_FRIEND_DATA_CHAT_R._CHANNEL Private = MSG_QX_FRIEND_DATA_CHAT_R._CHANNEL.PRIVATE;
        GameDataManager.basicPlayerInfo.nUserId = 7;
        // The player's own line must not make an entry for a friend, but it is kept under the
        // receiver, 8. With the answer from 8 below, that chat has two lines.
        Say(new MSG_QX_FRIEND_DATA_CHAT_R { eChannel = Private, nSendId = 7, nRecvId = 8 });
        Assert.Empty(GameDataManager.basicChatDataInfo.FriendItems);
        Say(new MSG_QX_FRIEND_DATA_CHAT_R { eChannel = Private, nSendId = 9, nRecvId = 7, strNick = "Tern" });
        Say(new MSG_QX_FRIEND_DATA_CHAT_R { eChannel = Private, nSendId = 8, nRecvId = 7 });
        BasicChatDataInfo chat = GameDataManager.basicChatDataInfo;
        Assert.Equal([9, 8], chat.RecentFriendIds);
        Assert.Equal((2, "Tern"), (chat.PrivateChats[8].Count, chat.FriendItems[9].strNick));
    }
}
