using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Parts of the battle page for battles between players: time, score, a plate for each pilot, and kills.</summary>
public sealed partial class PvpInfoCom : MonoSingleton<PvpInfoCom>
{
    const float Refresh = 0.3f;

    /// <summary>Plates of one side that fit in a row. Larger teams have a second row.</summary>
    const int PlatesARow = 5;

    const int People = 1, Crowd = 2;

    public static readonly Colour redColor = new(0.89f, 0.306f, 0.263f), blueColor = new(0.306f, 0.757f, 1f);

    /// <summary><see cref="redColor"/> and <see cref="blueColor"/> for texts with several colours.</summary>
    const string sRedColor = "#E34E43", sBlueColor = "#4EC1FF";

    static readonly Colour white = new(1f, 1f, 1f);

    readonly Dictionary<int, PvpInfoTopItem> plates = [];
    FightPage.FighterMainFrame page = null!;
    Routine? countdown, nextPlane;

    /// <summary>End of the battle, in wall time.</summary>
    double endsAt;

    static bool ForStrongholds => PreFightInfo.Instance.PvpDetailMode == PvpModes.StrongHold;

    public static Colour ColourOf(Camps camp) => camp == Camps.Blue ? blueColor : redColor;

    public void Init(FightPage.FighterMainFrame component)
    {
        (page, endsAt) = (component, double.PositiveInfinity);
        page.pvpRoomInfo.Visible = page.pvpKillInfo.Visible = true;
        page.killLine.Visible = page.suicideLine.Visible = false;
        (page.announceText.Text, page.announceText.Visible) = (I18n.Translate("pvp/waiting"), true);
        typing = new UiTyping(page.announceText);
        page.pvpTimeText.Text = page.ownText.Text = page.killNumText.Text = page.deadNumText.Text = page.assistNumText.Text = "";
        page.blueScoreText.Text = page.redScoreText.Text = "0";
        (page.blueScoreText.Colour, page.redScoreText.Colour) = (blueColor, redColor);
        page.modeIcon1.Url = page.modeIcon2.Url = ForStrongholds ? "icon:mode-stronghold" : "icon:mode-fight";
        page.company.SelectedIndex = ModeDataMgr.Instance.tableData.Find(PreFightInfo.Instance.GameStageID)?.playerNum > 2 * PlatesARow ? Crowd : People;
        Object.GetOrAdd<PilotVoices>();
        page.scoreboardBtn.Visible = true;
        page.scoreboardBtn.OnClick.Add(OnScoreboardClick);
        this.Listen(Constant.FightLeftTimeUpdate, OnFightLeftTimeUpdate);
        // the server's machine may have slept meanwhile, and its battles with it
        this.Listen<RoomReturned>(_ => endsAt = double.PositiveInfinity);
        this.Listen(Constant.FightScoreUpdate, OnFightScoreUpdate);
        this.Listen(Constant.StrongHoldScoreChg, OnStrongHoldScoreChg);
        this.Listen(Constant.StrongHoldDoubleScore, on => page.pvpTimeText.Colour = on ? redColor : white);
        this.Listen(Constant.FightKillInfo, OnFightKillInfo);
        this.Listen<RoomBattleBegan>(_ => page.announceText.Visible = false);
        this.Listen<RoomPlaneCame>(came =>
        {
            // a player who joins a running battle has missed the event of its beginning
            if (showing is null)
                page.announceText.Visible = false;
            AddPlayer(came.Pilot, came.Plane);
            if (came.Plane.unitType == UnitType.PlayerPlane)
                EndWait();
        });
        this.Listen<RoomBattleEnded>(_ =>
        {
            EndWait();
            // these buttons would open something above the result, which comes in a moment
            page.quitBtn.Visible = page.scoreboardBtn.Visible = false;
        });
        this.Listen<PlaneShotDown>(OnPlaneShotDown);
        this.Listen<UnitChanged>(change => PlateOf(change.Unit)?.Show(change.Unit));
        this.Listen(FightConst.PLAYER_HP, (share, _, _) => GetPlayerTopItem(GameDataManager.basicPlayerInfo.nUserId)?.SetBlood(share));
        this.Listen<TeamBuffsGone>(gone => GetPlayerTopItem(gone.User)?.SetTeamBuff([]));
    }

    /// <summary>Shows or hides the message that the connection to the room is broken. It has the place of the kills, which wait meanwhile.</summary>
    public void ShowLine(bool broken) => (page.lineBroken.Visible, page.pvpKillInfo.Visible) = (broken, !broken);

    public PvpInfoTopItem? GetPlayerTopItem(int userId) => plates.GetValueOrDefault(userId) is { Destroyed: false } plate ? plate : null;

    public override void Release() => plates.Clear();

    /// <summary>Creates a player's plate, or updates it when the player comes back with another plane.</summary>
    /// <param name="plane">null for a player who was shot down and waits for the next plane</param>
    void AddPlayer(PlayerConfigure pilot, UnitBehaviour? plane)
    {
        int user = int.Parse(pilot.UserId, CultureInfo.InvariantCulture);
        if (GetPlayerTopItem(user) is not { } plate)
        {
            UiList list = pilot.Camp == Camps.Blue ? page.bluePlateList : page.redPlateList;
            var item = (FightPage.PvpPlate)list.AddItemFromPool();
            plates[user] = plate = item.GetOrAdd<PvpInfoTopItem>();
            plate.Init(item);
        }
        plate.SetData(pilot, plane);
    }

    PvpInfoTopItem? PlateOf(UnitBehaviour unit) =>
        unit.Get<NetView>() is { } view && RoomServiceRoomData.Instance.planeOwenerDic.TryGetValue(view.ViewId, out int user) ? GetPlayerTopItem(user) : null;

    void OnFightLeftTimeUpdate(float seconds)
    {
        // on a bad line this may be some seconds old, so the earliest end that the room has told is the right one
        endsAt = Math.Min(endsAt, World.Clock.Wall + seconds);
        countdown?.Stop();
        countdown = Run(LeftTimeCountDown(endsAt));
    }

    IEnumerator<Wait> LeftTimeCountDown(double end)
    {
        for (double left; (left = end - World.Clock.Wall) >= 0;)
        {
            page.pvpTimeText.Text = $"{(int)left / 60}:{(int)left % 60:00}";
            yield return Refresh;
        }
        page.pvpTimeText.Text = "0:00";
    }

    /// <summary>Counts down to the player's next plane.</summary>
    IEnumerator<Wait> AwaitPlane(double end)
    {
        page.nextPlaneText.Visible = true;
        for (double left; (left = end - World.Clock.Wall) > 0;)
        {
            page.nextPlaneText.Text = I18n.Translate("pvp/nextPlane", (int)Math.Ceiling(left));
            yield return Refresh;
        }
        page.nextPlaneText.Visible = false;
    }

    void EndWait()
    {
        nextPlane?.Stop();
        page.nextPlaneText.Visible = false;
    }

    void OnFightScoreUpdate(int blue, int red, int kills, int deaths, int assists)
    {
        Camps side = FightUnitsInfo.Instance.camp;
        page.side.SelectedIndex = (int)side;
        (side == Camps.Blue ? page.blueScoreText : page.redScoreText).Colour = Palette.Own;
        ShowOwnPoints();
        page.killNumText.Text = I18n.Translate("pvp/ownKills", kills);
        page.deadNumText.Text = I18n.Translate("pvp/ownDeaths", deaths);
        page.assistNumText.Text = I18n.Translate("pvp/ownAssists", assists);
        if (!ForStrongholds)
            OnStrongHoldScoreChg(blue, red);
        ShowFallen();
    }

    /// <summary>Shows which pilots have no plane at the moment. A player who joins or returns has missed their fall.</summary>
    void ShowFallen()
    {
        RoomServiceRoomData room = RoomServiceRoomData.Instance;
        foreach (PvpFightInfoItemData row in room.playerScoreList.Where(static row => row.deadNum > 0))
        {
            if (NetView.Find(room.playerCurrentPlaneDic.GetValueOrDefault(row.id)) is not null)
                continue;
            if (GetPlayerTopItem(row.id) is { } plate)
                plate.SetBlood(0f);
            else
                AddPlayer(room.GetPlayer(row.id)!, null);
        }
    }

    void OnStrongHoldScoreChg(int blue, int red)
    {
        (page.blueScoreText.Text, page.redScoreText.Text) = (Digits.Of(blue), Digits.Of(red));
        ShowOwnPoints();
    }

    /// <summary>Shows the player's own points. With strongholds they are damage to strongholds instead of planes shot down.</summary>
    void ShowOwnPoints() => page.ownText.Text = !ForStrongholds ? I18n.Translate("pvp/own")
        : I18n.Translate("pvp/ownPoints", RoomServiceRoomData.Instance.playerScoreDic.GetValueOrDefault(GameDataManager.basicPlayerInfo.nUserId)?.strongHoldScore ?? 0);

    void OnScoreboardClick()
    {
        RoomServiceRoomData data = RoomServiceRoomData.Instance;
        UIWindowManager.Instance.OpenWindow<PvpFighterInfoWindow>().SetData(data.blueScore, data.redScore, [.. data.playerScoreList]);
    }
}
