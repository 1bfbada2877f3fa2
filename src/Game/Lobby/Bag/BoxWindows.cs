namespace Saltwing.Game
{
    /// <summary>A box of choice: one thing out of many. Parameter: the box.</summary>
    public sealed class BoxRwdWindow : Dialog<Bag.BoxRwdWindow>
    {
        int boxId;

        protected override void Build()
        {
            boxId = Given(0, 0);
            Pane.OkBtn.OnClick.Add(OpenBoxWithChoice);
            Pane.CancelBtn.OnClick.Add(GoBack);
            Pane.itemList.SetVirtual();
        }

        protected override void Redraw()
        {
            List<_ITEM> contents = BasicGameProxy.Instance.boxDic[boxId].ltData;
            Pane.tipText.Text = ItemMgr.Instance.GetById(boxId)?.desc ?? "";
            Pane.itemList.ItemRenderer = (index, row) => ((Basics.Refititem)row).SetData(contents[index].nItemId, contents[index].nItemNum.ToString("N0", CultureInfo.InvariantCulture));
            Pane.itemList.ItemCount = contents.Count;
            Pane.itemList.SelectedIndex = 0;
        }

        protected override void OnShown()
        {
            base.OnShown();
            Root.Focus(Pane.itemList.ItemAt(0));
        }

        void OpenBoxWithChoice()
        {
            BasicGameProxy.Instance.SendGameOpenBoxItem(new() { nItemId = boxId, nNum = 1, nSel = Pane.itemList.SelectedIndex });
            GoBack();
        }
    }

    /// <summary>Several boxes of a kind at once. Parameter: the box.</summary>
    public sealed class UseItemWindow : Dialog<Bag.UseItemWindow>
    {
        const int MostAtOnce = 10;

        int boxId, amount = 1;

        int Most => Math.Min(MostAtOnce, GameDataManager.boxInfoDic.GetValueOrDefault(boxId)?.nNum ?? 0);

        protected override void Build()
        {
            boxId = Given(0, 0);
            Pane.title.Text = ItemMgr.Instance.GetById(boxId)?.name ?? "";
            Pane.numCom.addBtn.OnClick.Add(() => Change(amount + 1));
            Pane.numCom.reduceBtn.OnClick.Add(() => Change(amount - 1));
            Pane.maxBtn.OnClick.Add(() => Change(Most));
            Pane.cancelBtn.OnClick.Add(GoBack);
            Pane.okBtn.OnClick.Add(() =>
            {
                BasicGameProxy.Instance.SendGameOpenBoxItem(new() { nItemId = boxId, nNum = amount });
                GoBack();
            });
        }

        protected override void Redraw() => Pane.numCom.Title = amount.ToString(CultureInfo.InvariantCulture);

        protected override void OnShown()
        {
            base.OnShown();
            Root.Focus(Pane.okBtn);
        }

        void Change(int wanted)
        {
            amount = Math.Clamp(wanted, 1, Math.Max(1, Most));
            Redraw();
        }
    }
}

namespace Saltwing.Game.Basics
{
    partial class Refititem
    {
        /// <param name="fact">how many, or which level</param>
        public void SetData(int item, string fact)
        {
            ((CommonItem)itemCom).SetData(new ItemInfo { id = item }, true);
            lvTxt.Text = "";
            itemNum.Text = fact;
            itemName.Text = ItemMgr.Instance.GetById(item)?.name ?? "";
        }
    }
}
