namespace Saltwing.Game.Basics
{
    partial class HangarMainEntryCom
    {
        /// <param name="compares">whether any value in the list changes, so that all rows leave room for the difference</param>
        internal void SetData(ValueRow row, bool compares)
        {
            Title = row.Title;
            txtEntryNum.Text = row.Text;
            txtChange.Text = row.Change;
            side.SelectedPage = compares ? "compared" : "alone";
            txtChange.Style = Engine.Ui.Palette.TextStyleOf(row.Better < 0f ? "loss" : "gain");
            meter.Visible = row.HasBar;
            (meter.Max, meter.Value, meter.Before) = (1, row.Share, row.Before);
        }
    }
}

namespace Saltwing.Game.Hangar
{
    partial class HangarMainEntryCom
    {
        internal void SetData(ValueRow row)
        {
            Title = row.Title;
            txtEntryNum.Text = row.Text;
            (meter.Max, meter.Value, meter.Before) = (1, row.Share, row.Share);
        }

        /// <param name="entries">in the order of <see cref="ValueRows.OfPlanes"/></param>
        internal static void ShowPlane(int plane, params HangarMainEntryCom[] entries)
        {
            foreach (var (entry, value) in entries.Zip(ValueRows.Plane(plane, plane)))
                entry.SetData(value);
        }
    }
}
