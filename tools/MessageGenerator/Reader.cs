/*
 * Turns the text of a message file into a MessageFile in two steps: Words splits it into tokens,
 * then a parser with one method for each construct walks over them. The parser methods share the
 * position in the token list and look one token ahead through Now. An error is recorded in the
 * file and then thrown as Stop, which Read catches, so callers get a result in either case and
 * must look at its Mistakes.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Saltwing.MessageGenerator;

/// <summary>Parses a message file. It stops at the first error, because later ones are usually consequences of it.</summary>
internal sealed class Reader
{
    /// <summary>
    /// Carries nothing, because Wrong has already recorded the mistake. It only unwinds the nested
    /// parser methods.
    /// </summary>
    sealed class Stop : Exception { }

    readonly MessageFile file;
    readonly List<Token> tokens;
    /// <summary>
    /// Index of the current token. It never passes the last one, the empty end token.
    /// </summary>
    int at;

    Reader(MessageFile file, List<Token> tokens)
    {
        this.file = file;
        this.tokens = tokens;
    }

    public static MessageFile Read(string path, string text)
    {
        var file = new MessageFile { Path = path, Name = System.IO.Path.GetFileNameWithoutExtension(path) };
        var reader = new Reader(file, Words(text));
        try
        {
            // A declaration joins the file only after it was parsed completely, so after an error
            // the file holds the finished ones before it.
            while (reader.Now.Text.Length > 0)
                reader.Declaration();
        }
        catch (Stop)
        {
        }
        return file;
    }

    static List<Token> Words(string text)
    {
        var words = new List<Token>();
        string[] lines = text.Replace("\r", "").Split('\n');
        for (int row = 0; row < lines.Length; row++)
        {
            string line = lines[row];
            // A # starts a comment up to the end of the line, but not within quotes, because a
            // quoted text is consumed as a whole below.
            for (int i = 0; i < line.Length && line[i] != '#';)
            {
                int from = i;
                if (char.IsWhiteSpace(line[i]))
                    i++;
                else if (line[i] == '"')
                {
                    // Quoted texts end on their own line. For "ab" at column 0 the closing quote
                    // is at 3, i becomes 4, and the length 4 - 0 - 2 leaves ab.
                    int end = line.IndexOf('"', i + 1);
                    i = end < 0 ? line.Length : end + 1;
                    words.Add(new Token(line.Substring(from + 1, Math.Max(0, i - from - 2)), new LinePosition(row, from), quoted: true));
                }
                else
                {
                    bool word = IsWord(line[i]);
                    do i++; while (word && i < line.Length && IsWord(line[i]));
                    words.Add(new Token(line.Substring(from, i - from), new LinePosition(row, from)));
                }
            }
        }
        // The end token lets the parser look ahead without checking for the end of the list.
        words.Add(new Token("", new LinePosition(Math.Max(0, lines.Length - 1), 0)));
        return words;
    }

    static bool IsWord(char c) => char.IsLetterOrDigit(c) || c == '_' || c == '-';

    Token Now => tokens[at];

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers write throw and the compiler
    /// knows that the path ends there.
    /// </summary>
    Stop Wrong(Token where, string text)
    {
        file.Mistakes.Add(new Mistake(file.Path, where.Place, text));
        return new Stop();
    }

    /// <summary>
    /// Stays on the end token, so a file that breaks off fails with a normal error about an empty
    /// word.
    /// </summary>
    Token Next() => tokens[at < tokens.Count - 1 ? at++ : at];

    bool Take(string text)
    {
        // A quoted text never counts as punctuation or as a keyword of the format, even if its
        // content is the same.
        if (Now.Quoted || Now.Text != text)
            return false;
        Next();
        return true;
    }

    void Expect(string text)
    {
        if (!Take(text))
            throw Wrong(Now, $"expected '{text}' instead of '{Now.Text}'");
    }

    Token Identifier()
    {
        Token word = Next();
        if (word.Quoted || word.Text.Length == 0 || !(char.IsLetter(word.Text[0]) || word.Text[0] == '_') || word.Text.Contains("-"))
            throw Wrong(word, $"expected a name instead of '{word.Text}'");
        return word;
    }

    /// <summary>A name for the generated code, which must not be a keyword there.</summary>
    Token Name()
    {
        // Types are read with Identifier instead, because int or string would be refused here.
        Token word = Identifier();
        if (SyntaxFacts.GetKeywordKind(word.Text) != SyntaxKind.None)
            throw Wrong(word, $"'{word.Text}' is a keyword of C#, and no name");
        return word;
    }

    int Number(string what, int most = int.MaxValue)
    {
        Token word = Next();
        if (!int.TryParse(word.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) || value > most)
            throw Wrong(word, $"expected {what} instead of '{word.Text}'");
        return value;
    }

    void Declaration()
    {
        if (Now.Text == "enum")
            file.Enums.Add(Enumeration());
        else if (Now.Text == "struct")
            file.Classes.Add(Structure());
        else
            file.Classes.Add(Message());
    }

    ClassDef Message()
    {
        // Any word that starts no other declaration arrives here, so the error text names all
        // three choices.
        var message = new ClassDef { Id = Number("'enum', 'struct' or the id of a message", ushort.MaxValue) };
        message.HasUser = Take("user");
        message.Name = Name();
        // The body is optional, and HasBody stays false without it. Empty braces set it to true.
        if (Take("{"))
            Body(message);
        return message;
    }

    ClassDef Structure()
    {
        Expect("struct");
        var structure = new ClassDef { Name = Name() };
        Expect("{");
        Body(structure);
        return structure;
    }

    void Body(ClassDef owner)
    {
        owner.HasBody = true;
        // Nested declarations must come before the first field. After that, these words would be
        // read as the type of a field.
        while (Now.Text is "enum" or "const" or "struct")
        {
            if (Now.Text == "struct")
                owner.Structs.Add(Structure());
            else
                owner.Enums.Add(Enumeration());
        }
        int number = 0;
        while (!Take("}"))
        {
            // The comma is required between fields, and none may follow the last, since a type
            // must come after it.
            if (owner.Fields.Count > 0)
                Expect(",");
            var field = new FieldDef { Type = Identifier() };
            if (Take("["))
            {
                Expect("]");
                field.IsList = true;
            }
            field.Name = Name();
            if (Take("@"))
            {
                // Remembered before Number moves on, so that the error points to the number
                // itself.
                Token where = Now;
                int wanted = Number("a field number", 31);
                if (wanted < number)
                    throw Wrong(where, $"field numbers must rise: {number} or more");
                number = wanted;
            }
            // Catches numbers that were counted up without an @, such as that of a field following
            // number 31.
            if (number > 31)
                throw Wrong(field.Name, "a body has room for the field numbers 0 to 31 only");
            field.Number = number++;
            // Any token is taken here. Checker later decides whether it fits the type.
            if (Take("="))
                field.Default = Next();
            owner.Fields.Add(field);
        }
    }

    EnumDef Enumeration()
    {
        // The current token is enum or const. Only an enum has a name, and its position then
        // replaces that of the keyword for error messages.
        var result = new EnumDef { Where = Next() };
        if (result.Where.Text == "enum")
            result.Name = (result.Where = Name()).Text;
        Expect("{");
        int value = 0;
        do
        {
            string name = Name().Text;
            if (Take("="))
                value = Number("a value");
            // Members count up from the last value: A, B = 5, C gives 0, 5 and 6. The loop needs
            // at least one member and allows no comma after the last.
            result.Members.Add((name, value++));
        }
        while (Take(","));
        Expect("}");
        return result;
    }
}
