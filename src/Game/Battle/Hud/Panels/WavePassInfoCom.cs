/*
 * Fills one line of the task list and unhides it.
 */
namespace Saltwing.Game.FightPage;

partial class WavePassInfoCom
{
    public void SetData(string text)
    {
        Visible = true;
        lineText.Text = text;
    }
}
