/*
 * Parses and computes a formula in one pass, without building a tree. Each method reads one level
 * of precedence and calls the next tighter one: Compare, Sum, Product, Power, Term. Term goes back
 * to Compare for brackets and, through Call, for arguments. All of them advance the same position,
 * so an operator must be added at the level where it binds. Errors leave as a FormatException.
 */
using System.Globalization;

namespace Saltwing.Content.Tables;

/// <summary>
/// Evaluates the formulas in $(…): numbers, + - * / % ^, comparisons (1 or 0), brackets, variables, and min, max, floor, round(x) or round(x, step), if(test,
/// yes, no), pick(n, first, second, …).
/// </summary>
ref struct Formula(string text, IReadOnlyDictionary<string, object> variables)
{
    /// <summary>
    /// Index of the next unread character. It only moves forward, so each method goes on where the
    /// one it called stopped.
    /// </summary>
    int position;

    public static double Evaluate(string text, IReadOnlyDictionary<string, object> variables)
    {
        var formula = new Formula(text, variables);
        double result = formula.Compare();
        formula.Spaces();
        // Whatever is left could not be read as part of the formula: "1 2" stops at "2", and "1 <
        // 2 < 3" at "< 3", because Compare takes one comparison only.
        if (formula.position < text.Length)
            throw new FormatException($"\"{text}\" goes wrong at \"{text[formula.position..]}\"");
        return result;
    }

    double Compare()
    {
        double left = Sum();
        // The signs of two characters come first; otherwise ">" would match the start of ">=" and
        // Sum would fail at the "=".
        if (Take(">=")) return left >= Sum() ? 1 : 0;
        if (Take("<=")) return left <= Sum() ? 1 : 0;
        if (Take("=")) return left == Sum() ? 1 : 0;
        if (Take(">")) return left > Sum() ? 1 : 0;
        if (Take("<")) return left < Sum() ? 1 : 0;
        return left;
    }

    double Sum()
    {
        // The loop groups from the left: 10 - 3 - 2 is 5.
        double value = Product();
        while (true)
        {
            if (Take("+")) value += Product();
            else if (Take("-")) value -= Product();
            else return value;
        }
    }

    double Product()
    {
        double value = Power();
        while (true)
        {
            if (Take("*")) value *= Power();
            else if (Take("/")) value /= Power();
            else if (Take("%")) value %= Power();
            else return value;
        }
    }

    double Power()
    {
        double value = Term();
        // Calling itself for the exponent groups from the right: 2 ^ 3 ^ 2 is 2 ^ 9 = 512. Term
        // has already taken a leading minus, so -2 ^ 2 is 4.
        return Take("^") ? Math.Pow(value, Power()) : value;
    }

    double Term()
    {
        if (Take("-")) return -Term();
        if (Take("("))
        {
            double value = Compare();
            Expect(")");
            return value;
        }
        Spaces();
        int start = position;
        // The dot belongs to a word, so that plane.speed is one variable and 1.5 one number.
        while (position < text.Length && (char.IsLetterOrDigit(text[position]) || text[position] is '.' or '_'))
            position++;
        string word = text[start..position];
        if (word.Length == 0)
            throw new FormatException($"\"{text}\" lacks a value at its character {start + 1}");
        if (char.IsDigit(word[0]) || word[0] == '.')
            return double.Parse(word, CultureInfo.InvariantCulture);
        // A word is a function only before a bracket, so a variable may also be called min.
        if (Take("("))
            return Call(word);
        // Variables that hold text throw here. Expansion.FillText inserts such a text itself when
        // the variable is the whole formula.
        return variables.TryGetValue(word, out object? found) && found is double number
            ? number
            : throw new FormatException($"\"{text}\": {word} is no number here");
    }

    double Call(string name)
    {
        var values = new List<double>();
        do
            values.Add(Compare());
        while (Take(","));
        Expect(")");
        // The number of arguments is part of the match, so round with three falls to the error.
        // All arguments are computed before the choice, also the unused branch of an if. In pick,
        // values[0] is n itself, so pick(2, 5, 7) gives values[2] = 7. round(1234, 50) rounds
        // 24.68 to 25 and gives 1250.
        return (name, values.Count) switch
        {
            ("min", > 0) => values.Min(),
            ("max", > 0) => values.Max(),
            ("floor", 1) => Math.Floor(values[0]),
            ("round", 1) => Math.Round(values[0], MidpointRounding.AwayFromZero),
            ("round", 2) => Math.Round(values[0] / values[1], MidpointRounding.AwayFromZero) * values[1],
            ("if", 3) => values[0] != 0 ? values[1] : values[2],
            ("pick", > 1) when values[0] >= 1 && values[0] < values.Count => values[(int)values[0]],
            _ => throw new FormatException($"\"{text}\": {name} cannot do this"),
        };
    }

    void Expect(string sign)
    {
        if (!Take(sign))
            throw new FormatException($"\"{text}\" lacks a {sign}");
    }

    bool Take(string sign)
    {
        Spaces();
        // At the end of the text there is nothing left to compare, so this returns false and needs
        // no length check.
        if (string.CompareOrdinal(text, position, sign, 0, sign.Length) != 0)
            return false;
        position += sign.Length;
        return true;
    }

    void Spaces()
    {
        while (position < text.Length && text[position] == ' ')
            position++;
    }
}
