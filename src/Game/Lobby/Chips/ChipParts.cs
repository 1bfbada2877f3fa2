namespace Saltwing.Game.Hangar;

partial class ChipChangeCom
{
    /// <param name="chip">the chip, or 0 if none is selected yet</param>
    public void SetData(int chip)
    {
        isNull.SelectedIndex = chip == 0 ? 1 : 0;
        icon.SetData(chip);
        title.Text = ChipMgr.Instance.GetById(chip)?.name ?? "";
        CurPvpAttr.SetData(ChipValue.Of(chip, pvp: true));
        CurPveAttr.SetData(ChipValue.Of(chip, pvp: false));
    }
}

partial class ChipEquipTip
{
    readonly Queue<int> fitted = new();
    bool playing;

    /// <summary>Announces a fitted chip after the ones that were fitted before.</summary>
    public void Enqueue(int chip)
    {
        Visible = true;
        fitted.Enqueue(chip);
        if (!playing)
            PlayNext();
    }

    /// <summary>Hides the announcements, because the player has something else to read.</summary>
    public void Hush()
    {
        Visible = false;
        fitted.Clear();
    }

    void PlayNext()
    {
        playing = true;
        int chip = fitted.Dequeue();
        ChipIcon.SetData(chip);
        ChipName.Text = ChipMgr.Instance.GetById(chip)?.name ?? "";
        AttrList.Show(ChipValue.Of(chip, pvp: true));
        Root.PlaySound("button-equip");
        Show.Play(OnPlayComplete);
    }

    void OnPlayComplete()
    {
        playing = false;
        if (fitted.Count > 0)
            PlayNext();
    }
}
