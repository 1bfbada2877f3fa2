namespace Saltwing.Game
{
    /// <summary>Pages of a card: available, locked, in use.</summary>
    enum CardState { Free, Locked, Fitted }
}

namespace Saltwing.Game.Basics
{
    partial class HangarMainListItemRenderer
    {
        /// <param name="fact">additional text, such as a level or an amount</param>
        internal void SetData(int item, string name, string fact, CardState state)
        {
            ctor_isNull.SelectedIndex = 0;
            ctor_isUnlock.SelectedIndex = (int)state;
            itemCom.SetData(new ItemInfo { id = item }, showQuality: true);
            txtCurItemName.Text = name;
            txtFact.Text = fact;
        }
    }
}
