/*
 * Turns table text into typed records by reflection. Split cuts the text into rows of cells, Read
 * ties each public field to a column through the header, and ToRecord fills one record per row
 * with the values that ToValue converts. A single bad cell fails the whole table with a
 * FormatException, which Load logs and turns into null.
 */
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Nookery.Game;

/// <summary>Reads comma-separated tables into records, each column into the public field that its header names.</summary>
public static class CsvReader
{
    /// <summary>The rows of a text asset. Null when there is none, and when it is unreadable, which is logged.</summary>
    public static T[]? Load<T>(string key) where T : new()
    {
        try
        {
            return Content.Find<TextAsset>(key) is { } table ? Read<T>(table.Text) : null;
        }
        catch (FormatException error)
        {
            Log.Error($"The table \"{key}\" cannot be read: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Throws a <see cref="FormatException"/> for a table without a sound header, or with a cell that its field cannot take.
    /// </summary>
    public static T[] Read<T>(string text) where T : new()
    {
        // Split drops empty rows, so the header is the first row with a cell, and an empty text
        // has none.
        if (Split(text) is not [var header, .. var rows])
            throw new FormatException("it has no header");
        if (header.Distinct().Count() < header.Count)
            throw new FormatException("its header names a column twice");

        // The exact name wins; otherwise the first header that reduces to the field's name is
        // taken. "Level ID" becomes "levelid", which fits a field levelid but not levelId. A field
        // without a column gets -1.
        var columns = typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance).ToDictionary(field => field, field =>
            header.Contains(field.Name) ? header.IndexOf(field.Name) : header.FindIndex(cell => Reduced(cell) == field.Name));
        return [.. rows.Select(row => ToRecord<T>(row, columns))];
    }

    static T ToRecord<T>(List<string> row, Dictionary<FieldInfo, int> columns) where T : new()
    {
        // Kept boxed, so that for a struct every SetValue changes this one copy.
        object record = new T();
        foreach (var (field, column) in columns)
        {
            try
            {
                // A column of -1, a row that is too short and an empty cell all leave the field at
                // its initial value.
                if (row.ElementAtOrDefault(column) is { Length: > 0 } cell)
                    field.SetValue(record, ToValue(cell, field.FieldType));
            }
            catch (Exception error) when (error is FormatException or OverflowException or ArgumentException or InvalidCastException)
            {
                throw new FormatException($"\"{row[column]}\" is no value for {field.Name}");
            }
        }

        return (T)record;
    }

    static object ToValue(string cell, Type type)
    {
        if (type.IsEnum)
            return Enum.Parse(type, cell);

        // Arrays are split at the bar: "1|2|3" gives three elements. An empty part is converted
        // too, so "5|" fails for int[].
        if (type.GetElementType() is { } element)
        {
            var parts = cell.Split('|');
            var array = Array.CreateInstance(element, parts.Length);
            for (var i = 0; i < parts.Length; i++)
                array.SetValue(ToValue(parts[i], element), i);
            return array;
        }

        // Whole-number fields accept a decimal point by way of decimal, which rounds halves to the
        // even neighbour: "2.5" gives 2 and "3.5" gives 4. Parsed directly, such a cell would
        // throw.
        var isRounded = cell.Contains('.') && Type.GetTypeCode(type) is TypeCode.Int16 or TypeCode.Int32 or TypeCode.Int64;
        return Convert.ChangeType(isRounded ? decimal.Parse(cell, CultureInfo.InvariantCulture) : cell, type, CultureInfo.InvariantCulture);
    }

    static string Reduced(string header) => string.Concat(header.Where(char.IsAsciiLetterOrDigit)).ToLowerInvariant();

    static List<List<string>> Split(string text)
    {
        List<List<string>> rows = [[]];
        var cell = new StringBuilder();
        // The added line end closes the last row, so the loop needs no special case after it.
        text += '\n';
        for (var at = 0; at < text.Length; at++)
        {
            var sign = text[at];
            if (sign is not ('"' or ',' or '\r' or '\n'))
            {
                cell.Append(sign);
                continue;
            }

            // ReadQuoted also uses up a comma right after the closing quote. That comma would
            // otherwise add a second, empty cell.
            if (sign == '"')
                at = ReadQuoted(text, at + 1, cell);

            var endsRow = sign is '\r' or '\n';
            // An empty cell is kept before a comma but not at a line end: "a,,c" has three cells,
            // "a,b," has two. ToRecord treats the missing one as empty.
            if (!endsRow || cell.Length > 0)
                rows[^1].Add(cell.ToString());
            if (endsRow)
                rows.Add([]);
            cell.Clear();
        }

        // Removes blank lines and the empty row that "\r\n" leaves between its two signs.
        return rows.FindAll(row => row.Count > 0);
    }

    /// <summary>Returns the place of the last sign that it has used up.</summary>
    static int ReadQuoted(string text, int at, StringBuilder cell)
    {
        for (; at < text.Length; at++)
        {
            switch (text.AsSpan(at))
            {
                // A doubled quote or a backslash before a quote yields one quote. This case must
                // precede the closing ones, which would end the cell at the first of two quotes.
                case ['"' or '\\', '"', ..]:
                    cell.Append(text[++at]);
                    break;
                case ['\\', 'n', ..]:
                    cell.Append('\n');
                    at++;
                    break;
                case ['"', ',', ..]:
                    return at + 1;
                case ['"', ..]:
                    return at;
                // Commas and real line breaks belong to the cell here, and so does a backslash
                // before any other sign.
                default:
                    cell.Append(text[at]);
                    break;
            }
        }

        // Without a closing quote, the rest of the text has become one cell.
        return at;
    }
}
