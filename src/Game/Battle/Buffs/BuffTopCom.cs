using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Bar of the buffs that last for the rest of the battle: one item for each kind, with its count. A doubled buff counts twice.</summary>
public sealed class BuffTopCom : Component
{
    readonly record struct BuffTopShow(Configs.BuffDataData Row, int Count);

    UiList list = null!;
    List<BuffTopShow> shows = [];

    public void Init(FightPage.FighterMainFrame page)
    {
        list = page.buffTopList;
        list.Visible = true;
        list.ItemRenderer = (index, item) => RenderItem(shows[index], (FightPage.BuffTopUnit)item);
        this.Listen<BuffsChanged>(_ => Fresh());
        Fresh();
    }

    void Fresh()
    {
        shows = [.. BuffMgr.Instance.Lasting.GroupBy(static buff => buff.data.id)
            .Select(static same => new BuffTopShow(same.First().data, same.Sum(static buff => buff.doubleEffect ? 2 : 1)))];
        list.ItemCount = shows.Count;
    }

    static void RenderItem(BuffTopShow show, FightPage.BuffTopUnit item)
    {
        item.countText.Text = "×" + Digits.Of(show.Count);
        item.frameLoader.Colour = Palette.Rarity(show.Row.quality);
        item.iconLoader.Url = ResPaths.IconBuff + show.Row.type;
    }
}
