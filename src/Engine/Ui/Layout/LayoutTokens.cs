/*
 * Scans a layout line once from left to right and collects its words in order, dropping blanks and
 * stopping at a comment. The character at the current position picks the branch, and the branch
 * itself moves the position past what it used.
 */
using System.Collections.Generic;
using System.Text;

namespace Saltwing.Engine.Ui.Layout;

/// <summary>Splits a line of a .ui file into words.</summary>
static class LayoutTokens
{
    /// <summary>Words separated by spaces. A text in quotes is one word and keeps its opening quote as a mark.</summary>
    public static List<string> Of(string content)
    {
        var found = new List<string>();
        int at = 0;
        while (at < content.Length)
        {
            char c = content[at];
            if (c == ' ' || c == '\t')
            {
                at++;
            }
            else if (c == '#' && (at == 0 || content[at - 1] == ' ') && (at + 1 >= content.Length || content[at + 1] == ' '))
            {
                // A # starts a comment when it stands alone; #FF8800 has no space after the #, so
                // it stays a word.
                break;
            }
            else if (c == '"')
            {
                var text = new StringBuilder("\"");
                for (at++; at < content.Length && content[at] != '"'; at++)
                {
                    // A backslash takes the next character literally, so \" does not end the text,
                    // while \n becomes a line break.
                    if (content[at] == '\\' && at + 1 < content.Length)
                        text.Append(content[++at] == 'n' ? '\n' : content[at]);
                    else
                        text.Append(content[at]);
                }
                at++;
                found.Add(text.ToString());
            }
            else
            {
                int start = at;
                while (at < content.Length && content[at] != ' ')
                    at++;
                found.Add(content.Substring(start, at - start));
            }
        }
        return found;
    }
}
