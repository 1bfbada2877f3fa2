namespace Saltwing.Game
{
    /// <summary>Pages of a card: free to be taken, not to be had yet, in use.</summary>
    enum CardState { Free, Locked, Fitted }
}

namespace Saltwing.Game.Basics
{
    partial class HangarMainListItemRenderer
    {
        /// <param name="fact">the one thing that the player wants to know of it now</param>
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
